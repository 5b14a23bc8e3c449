// The chests that a raid of the expedition has passed. They are for sale until the next one.
#pragma once

#include "network/wait.h"
#include "ui/window.h"

class CExpeditionRaidBoxPanel : public Window {
 public:
  void Draw() override;
  void OnClickClose() override;

  void OnClickSingelOpen();
  void OnClickOneKeyOpen();
  CALLS(CExpeditionRaidBoxPanel, OnClickSingelOpen, OnClickOneKeyOpen)

 private:
  void OnBought(Json reply);

  Wait buying;
};

inline CExpeditionRaidBoxPanel g_ExpeditionRaidBoxPanel;
