// The motorcycle's garage: runs that are left, the best score, and the ways to the prizes and the ranking.
#pragma once

#include "ui/window.h"

class CPanelMotor : public Window {
 public:
  void OnOpen(Ref) override;
  void Draw() override;

  void OnClickRankReward();
  void OnClickDailyReward();
  void OnClickBeginStage();
  CALLS(CPanelMotor, OnClickRankReward, OnClickDailyReward, OnClickBeginStage)
};

inline CPanelMotor g_PanelMotor;
