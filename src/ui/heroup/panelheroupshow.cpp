#include "ui/heroup/panelheroupshow.h"

#include "logic/warrior.h"
#include "ui/models.h"

void CPanelHeroUpShow::ShowHero(Id hero, std::function<void()> whenClosed) {
  heroData = hero;
  callback = std::move(whenClosed);
  UIUtility::ShowPanel("HeroUpShowPanel");
}

void CPanelHeroUpShow::OnOpen(Ref) {
  if (!heroData) return;
  ShowPortrait(m_wnd[0], Warrior({.entry = heroData}), false);
  m_wnd->PlayTweens();
}

void CPanelHeroUpShow::OnClose() {
  if (auto closed = std::exchange(callback, {})) closed();
}
