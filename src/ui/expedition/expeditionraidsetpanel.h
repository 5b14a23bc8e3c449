// Before a raid of the expedition: how far it will go, and who chooses the bonuses on the way.
#pragma once

#include "ui/window.h"

class CExpeditionRaidSetPanel : public Window {
 public:
  void OnOpen(Ref) override { choosesBuffs = true; }
  void Draw() override;

  void OnClickCheck();
  void OnClickComfire();
  CALLS(CExpeditionRaidSetPanel, OnClickCheck, OnClickComfire)

 private:
  bool choosesBuffs = true;  ///< the server does
};

inline CExpeditionRaidSetPanel g_ExpeditionRaidSetPanel;
