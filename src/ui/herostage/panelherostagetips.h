// One hero: what he says, and the stages of his story.
#pragma once

#include "ui/window.h"

class CPanelHeroStageTips : public Window {
 public:
  void OpenPanel(int hero);

  void OnOpen(Ref) override;
  void Draw() override;

  void OnClickStage();
  void OnClickBox();       ///< the gift for three stars
  void OnClickSceneBox();  ///< he says something else
  CALLS(CPanelHeroStageTips, OpenPanel, OnClickStage, OnClickBox, OnClickSceneBox)

 private:
  void Talk();

  int hero = 1;
};

inline CPanelHeroStageTips g_PanelHeroStageTips;
