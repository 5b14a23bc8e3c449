// Turns heroes and mechs back into what was spent on them: untrained heroes are taken apart, up to five at a
// time; a trained one, or a mech, is reborn. Each way is a page.
#pragma once

#include "ui/window.h"

class CHeroRelivePanel : public Window {
 public:
  void OnOpenRelive(int tab);  ///< from 1
  void OnOpen(Ref) override;   ///< on the tab that showed last
  void OnClose() override;
  CALLS(CHeroRelivePanel, OnOpenRelive)

 private:
  int tag = 1;
};

inline CHeroRelivePanel g_HeroRelivePanel;
