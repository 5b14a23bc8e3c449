// One hero: what he says, and the stages of his story.
#pragma once

#include "ui/window.h"

class CPanelHeroStageTips : public Window {
 public:
  void OpenPanel(int hero);

  void OnOpen(Ref) override;
  void OnRefresh() override;
  void ReOpen() override { OnOpen(m_wnd); }  ///< perhaps for another hero
  void OnPlayerInfo() override { OnRefresh(); }
  void OnFightOver(bool) override { OnRefresh(); }

  void OnClickStage();
  void OnClickBox();       ///< the gift for three stars
  void OnClickSceneBox();  ///< he says something else
  CALLS(CPanelHeroStageTips, OpenPanel, OnClickStage, OnClickBox, OnClickSceneBox)

 private:
  void Talk();

  int hero = 1;
};

inline CPanelHeroStageTips g_PanelHeroStageTips;
