// Makes the pool of training points larger, for diamonds.
#pragma once

#include "ui/window.h"

class CTrainUpperPanel : public Window {
 public:
  void OnOpen(Ref) override;
  void OnRefresh() override;
  void OnPlayerInfo() override { OnRefresh(); }

  void OnClickUpper();
  CALLS(CTrainUpperPanel, OnClickUpper)
};

inline CTrainUpperPanel g_TrainUpperPanel;
