// The places where heroes train: each has a guard to beat first, and then room for one hero.
#pragma once

#include "ui/window.h"

class CTrialPanel : public Window {
 public:
  void Draw() override;

  void OnClickStage(int place);
  CALLS(CTrialPanel, OnClickStage)
};

inline CTrialPanel g_TrialPanel;
