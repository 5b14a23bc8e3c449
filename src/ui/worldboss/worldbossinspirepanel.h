// More damage against the world boss, for diamonds.
#pragma once

#include "ui/window.h"

class CWorldBossInspirePanel : public Window {
 public:
  void Draw() override;

  void OnClickInspire();
  CALLS(CWorldBossInspirePanel, OnClickInspire)
};

inline CWorldBossInspirePanel g_WorldBossInspirePanel;
