// What the player has just received, up to six cards a page. g_DataPool holds the rewards.
#pragma once

#include "ui/window.h"

class CPanelGetItem : public Window {
 public:
  void OnOpen(Ref wnd) override;
  void OnClose() override;
  void OnConfirm();  ///< the next page; closes after the last one
  CALLS(CPanelGetItem, OnConfirm)
};

inline CPanelGetItem g_PanelGetItem;
