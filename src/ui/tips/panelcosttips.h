// Asks before diamonds are spent on sweeping a stage.
#pragma once

#include "ui/window.h"

class CSCostTipsPanel : public Window {
 public:
  /// So many sweeps, for so many diamonds in all.
  void Open(int cost, int count);

  void Draw() override;
  void OnClickYes();
  CALLS(CSCostTipsPanel, Open, OnClickYes)

 private:
  int cost = 1, count = 1;
};

inline CSCostTipsPanel g_CostTipsPanel;
