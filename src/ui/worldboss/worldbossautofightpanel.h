// The server can fight the world boss for the player.
#pragma once

#include "ui/window.h"

class CWorldBossAutoFightPanel : public Window {
 public:
  void Draw() override;

  void OnClickAutoFight();  ///< on or off
  CALLS(CWorldBossAutoFightPanel, OnClickAutoFight)
};

inline CWorldBossAutoFightPanel g_WorldBossAutoFightPanel;
