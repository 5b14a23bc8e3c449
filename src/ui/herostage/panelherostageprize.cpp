#include "ui/herostage/panelherostageprize.h"

#include "data/template/warriormemoirtemplate.h"
#include "logic/herostage.h"
#include "network/msgherostage.h"
#include "network/wait.h"
#include "ui/itemcard.h"

namespace {

enum Control { NotYet, BtnClaim, Claimed, Gift };

}  // namespace

void CPanelHeroStagePrize::OpenPanel(int hero, int place) {
  stage = FindBy<&WarriorMemoirTemplate::type, &WarriorMemoirTemplate::pos>(hero, place);
  if (stage) UIUtility::ShowPanel("HeroLifePrizePanel");
}

void CPanelHeroStagePrize::Draw() {
  if (!stage) return;
  const bool isClaimed = g_HeroStage.Of(stage->stageid).isget == 1,
             isReady = g_HeroStage.HasGift(stage->stageid);
  m_wnd[NotYet]->active = !isClaimed && !isReady;
  m_wnd[BtnClaim]->active = isReady;
  m_wnd[Claimed]->active = isClaimed;
  ItemCard::ShowItems(m_wnd[Gift], stage->starPrice);
}

void CPanelHeroStagePrize::OnClickGetPrize() {
  ONCE();
  if (m_wnd && stage && g_HeroStage.HasGift(stage->stageid))
    g_MsgHeroStage.RequestGetStarGift(stage->stageid).Then(m_wnd, [this] { OnClickClose(); });
}
