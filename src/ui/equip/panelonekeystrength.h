// All worn equipment is enhanced at one go: what lies lowest is brought up to the next ten.
#pragma once

#include "lib/clock.h"
#include "network/wait.h"
#include "ui/window.h"

class CPanelAutoStrength : public Window {
 public:
  void Draw() override;
  void OnClose() override { UIEffect::Clear(); }

  void OnClickConfirm();
  CALLS(CPanelAutoStrength, OnClickConfirm)

 private:
  void ShowRaised();

  Wait enhancing;
  Timer asked;
};

inline CPanelAutoStrength g_PanelAutoStrength;
