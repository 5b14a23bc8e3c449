// What a break has made of a hero.
#pragma once

#include "data/datadef.h"
#include "ui/window.h"

class CPanelHeroBreak : public Window {
 public:
  /// `breaks` counts the new one, which his record may not have yet.
  void OpenPanel(Id hero, int breaks);
  void Draw() override;
  CALLS(CPanelHeroBreak, OpenPanel)

 private:
  Id hero = 0;
  int breaks = 0;
};

inline CPanelHeroBreak g_PanelHeroBreak;
