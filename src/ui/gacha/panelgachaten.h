// Heroes and items that have just been won, each on a card.
#pragma once

#include "lib/json.h"
#include "ui/window.h"

class CGachaTenPanel : public Window {
 public:
  void Show(Items prizes);

  void OnOpen(Ref wnd) override;

 private:
  Items prizes;
};

inline CGachaTenPanel g_GachaTenPanel;
