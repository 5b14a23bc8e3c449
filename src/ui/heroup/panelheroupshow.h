// Celebrates a hero who has become the next card of his character.
#pragma once

#include <functional>

#include "data/datadef.h"
#include "ui/window.h"

class CPanelHeroUpShow : public Window {
 public:
  /// `whenClosed` runs when the window closes, whoever closes it.
  void ShowHero(Id hero, std::function<void()> whenClosed);

  void OnOpen(Ref wnd) override;
  void OnClose() override;

 private:
  Id heroData = 0;
  std::function<void()> callback;
};

inline CPanelHeroUpShow g_PanelHeroUpShow;
