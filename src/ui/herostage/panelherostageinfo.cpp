#include "ui/herostage/panelherostageinfo.h"

#include <algorithm>

#include "data/gamemessage.h"
#include "data/itemtables.h"
#include "data/template/stagetemplate.h"
#include "data/template/warriormemoirtemplate.h"
#include "logic/hero.h"
#include "logic/herostage.h"
#include "network/msgherostage.h"
#include "network/wait.h"
#include "ui/buymore/panelstaminacomfirm.h"
#include "ui/herostage/panelherostageprize.h"
#include "ui/itemcard.h"

namespace {

enum Control { Title, FirstCondition, FirstStar = 7, Claimed = 10, Special, Rewards, Left };

/// The best items first.
Items RewardsOf(int reward) {
  Items items = Template::GetRewardItems(reward, g_Hero.GetLevel());
  std::ranges::stable_sort(items, std::greater(), [](const Item& item) {
    const ItemTemplate* row = Template::GetItemTemplate(item.id);
    return row ? row->quality : -1;
  });
  return items;
}

}  // namespace

void CPanelHeroStageInfo::OpenPanel(int hero, int place) {
  stage = FindBy<&WarriorMemoirTemplate::type, &WarriorMemoirTemplate::pos>(hero, place);
  if (!stage) return logerror(Format("stage config is nil! type = %d, pos = %d", hero, place));
  UIUtility::ShowPanel("HeroLifeInfoPanel");
}

void CPanelHeroStageInfo::Draw() {
  if (!stage) return;
  const auto* row = Find<StageTemplate>(stage->stageid);
  const HeroStageRecord record = g_HeroStage.Of(stage->stageid);
  m_wnd[Title]->text = row ? row->title : "";
  for (int star = 0; star < 3; ++star) {
    m_wnd[FirstCondition + star]->text = CHeroStage::GetStarCondition(stage->stageid, star + 1);
    m_wnd[FirstStar + star]->active = star < record.star;
  }
  m_wnd[Claimed]->active = record.isget == 1;
  m_wnd[Special]->active = stage->challengesNum == 1;
  m_wnd[Special]->text = GameMessage("HeroStage_SpecialLabel");
  ItemCard::ShowItems(m_wnd[Rewards], RewardsOf(stage->stageReward));
  const int left = g_HeroStage.m_nChallengeTimes;
  m_wnd[Left]->text =
      GameMessage(left > 0 ? "HeroStage_ChallTimesLabel" : "HeroStage_ChallTimesLabelRed", left,
                  g_HeroStage.m_nChallengeLimit, GameMessage("HeroStage_ChallDesLabel"));
}

void CPanelHeroStageInfo::OnClickChallenge() {
  ONCE();
  if (!m_wnd || !stage) return;
  if (g_HeroStage.m_nChallengeTimes <= 0) return g_PanelStaminaComfirm.Open(CPanelStaminaComfirm::HeroStage);
  g_MsgHeroStage.RequestStageChallenge(stage->type, stage->stageid);
}

void CPanelHeroStageInfo::OnClickBox() {
  if (m_wnd && stage) g_PanelHeroStagePrize.OpenPanel(stage->type, stage->pos);
}
