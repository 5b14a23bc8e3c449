// All that the player can do against others: the arena, the mines, the ladder and the tournament of servers.
#pragma once

#include "ui/window.h"

class CAthleticsPanel : public Window {
 public:
  void Draw() override;
};

inline CAthleticsPanel g_AthleticsPanel;
