// The players by the damage that they have done to the world boss, and what he brings them.
#pragma once

#include "ui/window.h"

class CWorldBossRewardPanel : public Window {
 public:
  void Draw() override;
};

inline CWorldBossRewardPanel g_WorldBossRewardPanel;
