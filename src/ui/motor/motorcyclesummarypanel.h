// How a ride went. From here the player rides again or goes home.
#pragma once

#include "ui/window.h"

class CMotorcycleSummaryPanel : public Window {
 public:
  void Draw() override;
  void OnClickClose() override { OnClickExit(); }

  void OnClickAgain();
  void OnClickExit();
  CALLS(CMotorcycleSummaryPanel, OnClickAgain, OnClickExit)
};

inline CMotorcycleSummaryPanel g_MotorcycleSummaryPanel;
