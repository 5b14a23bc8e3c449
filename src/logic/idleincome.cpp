#include "logic/idleincome.h"

#include <algorithm>

#include "data/constanttemplate.h"
#include "data/itemtables.h"
#include "data/template/stagebreaktemplate.h"
#include "logic/hero.h"
#include "logic/promptmgr.h"

CIdleIncome g_IdleIncome;
CLEARED_AT_LOGIN(g_IdleIncome);

namespace {

const Prompt kPrompts[] = {
    {"StageGift", [] { return g_IdleIncome.IsStageGiftPrompt(); }},
    {"SpeedRwardRed",
     [] {
       return g_Hero.GetLevel() >= ConstantTemplate.WingLimit && !g_IdleIncome.GuaJiSpeedRewards.empty();
     }},
};

}  // namespace

double CIdleIncome::GetSpeedUpSeconds() const {
  return (ConstantTemplate.GUAJI_SPEED_BASE_TIME + TotleUpTimes) * 60.0;
}

void CIdleIncome::OnSpeedUp() {
  ++SpeedUpTimes;
  if (TotleUpTimes < ConstantTemplate.GUAJI_SPEED_BASE_COUNT) ++TotleUpTimes;
}

void CIdleIncome::SetSpeedRewards(Items rewards) {
  std::erase_if(rewards, [](const Item& item) { return !Template::GetItemTemplate(item.id); });
  std::ranges::sort(rewards, {}, [](const Item& item) { return std::to_string(item.id); });
  GuaJiSpeedRewards = std::move(rewards);
}

bool CIdleIncome::IsStageGift() const {
  return std::ranges::any_of(Rows<StageBreakTemplate>(),
                             [this](auto& gift) { return !BreakStagePrize.contains(gift.type); });
}

bool CIdleIncome::IsStageGiftPrompt() const {
  return std::ranges::any_of(Rows<StageBreakTemplate>(), [this](auto& gift) {
    return !BreakStagePrize.contains(gift.type) && gift.stageid < g_Hero.idStage;
  });
}
