// What the arena pays: every day for the rank that the player has, and once for the best one that he has
// reached.
#pragma once

#include "network/wait.h"
#include "ui/window.h"

class CArenaRewardPanel : public Window {
 public:
  void Draw() override;
  void OnClaimClick();
  CALLS(CArenaRewardPanel, OnClaimClick)
};

inline CArenaRewardPanel g_ArenaRewardPanel;
