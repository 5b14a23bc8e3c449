// How the player's last fights in the arena ended.
#pragma once

#include "ui/window.h"

class CArenaReportPanel : public Window {
 public:
  void Draw() override;
};

inline CArenaReportPanel g_ArenaReportPanel;
