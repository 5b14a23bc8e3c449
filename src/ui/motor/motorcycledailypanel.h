// What the day's best ride brings.
#pragma once

#include "ui/window.h"

class CMotorcycleDailyPanel : public Window {
 public:
  void OnOpen(Ref) override { OnRefresh(); }
  void OnRefresh() override;
  void OnPlayerInfo() override { OnRefresh(); }

  void OnClickGetReward();
  CALLS(CMotorcycleDailyPanel, OnClickGetReward)
};

inline CMotorcycleDailyPanel g_MotorcycleDailyPanel;
