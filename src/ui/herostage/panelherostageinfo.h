// One stage of a hero's story: what brings its stars, what it may bring besides, and the fight.
#pragma once

#include "ui/window.h"

struct WarriorMemoirTemplate;

class CPanelHeroStageInfo : public Window {
 public:
  void OpenPanel(int hero, int place);  ///< both from 1

  void Draw() override;

  void OnClickChallenge();
  void OnClickBox();
  CALLS(CPanelHeroStageInfo, OpenPanel, OnClickChallenge, OnClickBox)

 private:
  const WarriorMemoirTemplate* stage = nullptr;
};

inline CPanelHeroStageInfo g_PanelHeroStageInfo;
