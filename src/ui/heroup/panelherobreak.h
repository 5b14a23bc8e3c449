// What a break has made of a hero.
#pragma once

#include "data/datadef.h"
#include "ui/window.h"

class CPanelHeroBreak : public Window {
 public:
  void OpenPanel(Id hero);
  void OnOpen(Ref) override;
  CALLS(CPanelHeroBreak, OpenPanel)

 private:
  Id hero = 0;
};

inline CPanelHeroBreak g_PanelHeroBreak;
