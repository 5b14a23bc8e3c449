// The week's best riders, and what their places bring.
#pragma once

#include "ui/window.h"

class CMotorcycleRankPanel : public Window {
 public:
  void OnOpen(Ref) override { OnRefresh(); }
  void OnRefresh() override;
  void OnPlayerInfo() override { OnRefresh(); }
};

inline CMotorcycleRankPanel g_MotorcycleRankPanel;
