// What waits in the player's main stage.
#pragma once

#include "ui/window.h"

class CBattleInfoPanel : public Window {
 public:
  void Draw() override;

  /// The main screens make room for the fight.
  void OnFightClicked();
  CALLS(CBattleInfoPanel, OnFightClicked)
};

inline CBattleInfoPanel g_BattleInfoPanel;
