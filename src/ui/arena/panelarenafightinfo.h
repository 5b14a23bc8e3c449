// Before a fight in the arena: who stands where on both sides. The player may put his own team into another
// order first; it becomes his main team when he fights.
#pragma once

#include "network/wait.h"
#include "ui/heropanel/panelteamadjust.h"

class CArenaFightInfoPanel : public CTeamAdjustPanel {
 public:
  void Draw() override;
  void OnConfirmClick();
  CALLS(CArenaFightInfoPanel, OnItemDragStart, OnCheckHoverIn, OnCheckHoverOut, OnItemDragEnd, OnConfirmClick)

 private:
  void Fight();
  Wait fighting;
};

inline CArenaFightInfoPanel g_ArenaFightInfoPanel;
