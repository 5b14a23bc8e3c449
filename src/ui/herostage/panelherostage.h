// The heroes whose stories are told, one after the other.
#pragma once

#include "ui/window.h"

class CPanelHeroStage : public Window {
 public:
  void Draw() override;

  void OnClickCardItem();
  CALLS(CPanelHeroStage, OnClickCardItem)
};

inline CPanelHeroStage g_PanelHeroStage;
