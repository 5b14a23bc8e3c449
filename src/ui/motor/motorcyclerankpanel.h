// The week's best riders, and what their places bring.
#pragma once

#include "ui/window.h"

class CMotorcycleRankPanel : public Window {
 public:
  void Draw() override;
};

inline CMotorcycleRankPanel g_MotorcycleRankPanel;
