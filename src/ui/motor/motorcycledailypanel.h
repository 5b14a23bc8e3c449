// What the day's best ride brings.
#pragma once

#include "ui/window.h"

class CMotorcycleDailyPanel : public Window {
 public:
  void Draw() override;

  void OnClickGetReward();
  CALLS(CMotorcycleDailyPanel, OnClickGetReward)
};

inline CMotorcycleDailyPanel g_MotorcycleDailyPanel;
