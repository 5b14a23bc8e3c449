// What a raid of the expedition has brought, gate after gate.
#pragma once

#include "ui/window.h"

class CPanelExpedRaid : public Window {
 public:
  void OnOpen(Ref) override;
  void Draw() override;
  void OnClickClose() override;  ///< not before all gates have been shown

  void OnClickOpenBoxs();
  void OpenExpeditionBox();  ///< the chest that his stars have reached
  CALLS(CPanelExpedRaid, OnClickOpenBoxs, OpenExpeditionBox)

 private:
  void Go();
  void ShowNext();

  std::size_t shown = 0;
  bool isRunning = false;
};

inline CPanelExpedRaid g_PanelExpedRaid;
