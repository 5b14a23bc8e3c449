// Shows the piece of equipment that waits for the player. He takes it when its time has come.
#pragma once

#include "ui/window.h"

class CPanelItemShow : public Window {
 public:
  void Draw() override;
  void Update(double) override;

  void OnAccept();
  CALLS(CPanelItemShow, OnAccept)
};

inline CPanelItemShow g_PanelItemShow;
