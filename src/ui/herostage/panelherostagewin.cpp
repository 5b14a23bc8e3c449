#include "ui/herostage/panelherostagewin.h"

#include <algorithm>

#include "battle/road.h"
#include "logic/herostage.h"
#include "ui/itemcard.h"

namespace {

enum Control { FirstStar, FirstMet = 6, FirstCondition = 9, Rewards = 12 };

}  // namespace

void CPanelHeroStageWin::OpenWithData(int newStage, Items newItems) {
  stage = newStage;
  items = std::move(newItems);
  UIUtility::ShowPanel("HeroLifeWinPanel");
}

void CPanelHeroStageWin::OnOpen(Ref) {
  const std::vector<int>& met = g_HeroStage.GetFlags();
  for (int star = 0; star < 3; ++star) {
    m_wnd[FirstStar + star]->active = star < std::ranges::count(met, 1);
    m_wnd[FirstMet + star]->active = star < std::ssize(met) && met[std::size_t(star)] == 1;
    m_wnd[FirstCondition + star]->text = CHeroStage::GetStarCondition(stage, star + 1);
  }
  ItemCard::ShowItems(m_wnd[Rewards], items);
}

void CPanelHeroStageWin::OnClose() { Road::OnWin(); }
