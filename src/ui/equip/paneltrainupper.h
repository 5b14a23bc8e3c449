// Makes the pool of training points larger, for diamonds.
#pragma once

#include "ui/window.h"

class CTrainUpperPanel : public Window {
 public:
  void Draw() override;

  void OnClickUpper();
  CALLS(CTrainUpperPanel, OnClickUpper)
};

inline CTrainUpperPanel g_TrainUpperPanel;
