// All worn equipment is enhanced at one go: what lies lowest is brought up to the next ten.
#pragma once

#include "lib/clock.h"
#include "network/wait.h"
#include "ui/window.h"

class CPanelAutoStrength : public Window {
 public:
  void OnOpen(Ref) override { FreshPanel(); }
  void OnClose() override { UIEffect::Clear(); }
  void OnPlayerInfo() override;
  void OnLevelUp() override { OnPlayerInfo(); }

  void FreshPanel();

  void OnClickConfirm();
  CALLS(CPanelAutoStrength, FreshPanel, OnClickConfirm)

 private:
  void ShowRaised();

  Wait enhancing;
  Timer asked;
};

inline CPanelAutoStrength g_PanelAutoStrength;
