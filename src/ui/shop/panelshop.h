// The shop whose goods change twice a day.
#pragma once

#include "ui/window.h"

class CPanelShop : public Window {
 public:
  /// Shows a page. One that the server has not sent yet is asked for instead.
  void Open(int shop, int page);
  CALLS(CPanelShop, Open)

  int shopType = 0, curTab = 0;  ///< the page that shows
};

inline CPanelShop g_PanelShop;
