// The gift for three stars in a stage of a hero's story.
#pragma once

#include "ui/window.h"

struct WarriorMemoirTemplate;

class CPanelHeroStagePrize : public Window {
 public:
  void OpenPanel(int hero, int place);  ///< both from 1

  void Draw() override;

  void OnClickGetPrize();
  CALLS(CPanelHeroStagePrize, OpenPanel, OnClickGetPrize)

 private:
  const WarriorMemoirTemplate* stage = nullptr;
};

inline CPanelHeroStagePrize g_PanelHeroStagePrize;
