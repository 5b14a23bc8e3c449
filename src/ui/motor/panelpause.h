// A ride rests: the player goes on or ends it.
#pragma once

#include "ui/window.h"

class CPanelPause : public Window {
 public:
  void OnClickClose() override { OnClickContinue(); }

  void OnClickContinue();
  void OnClickQuit();
  CALLS(CPanelPause, OnClickContinue, OnClickQuit)
};

inline CPanelPause g_PanelPause;
