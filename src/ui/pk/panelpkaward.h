// What the ladder pays: every day for the tier, and at the end of a season for the place.
#pragma once

#include "network/wait.h"
#include "ui/window.h"

class CPkAwardPanel : public Window {
 public:
  void Draw() override;
  void OnClickGetRankReward();
  CALLS(CPkAwardPanel, OnClickGetRankReward)
};

class CPkRewardSeasonPanel : public Window {
 public:
  void Draw() override;
};

/// The player has reached a new tier.
class CPanelTitleup : public Window {
 public:
  void Draw() override;
};

inline CPkAwardPanel g_PkAwardPanel;
inline CPkRewardSeasonPanel g_PkRewardSeasonPanel;
inline CPanelTitleup g_PanelTitleup;
