// The guard of a place where heroes train.
#pragma once

#include "ui/window.h"

class CTrialInfoPanel : public Window {
 public:
  void OpenType(int place);  ///< from 1

  void Draw() override;

  void OnClickFight();
  CALLS(CTrialInfoPanel, OpenType, OnClickFight)

 private:
  int place = 1;
};

inline CTrialInfoPanel g_TrialInfoPanel;
