#include "logic/guaji.h"

#include <algorithm>

#include "data/template/stagebreaktemplate.h"
#include "logic/hero.h"
#include "logic/promptmgr.h"

CGuaJi g_GuaJi;
CLEARED_AT_LOGIN(g_GuaJi);

namespace {

const Prompt kPrompts[] = {
    {PromptType::StageGift, [] { return g_GuaJi.IsStageGiftPrompt(); }},
};

}  // namespace

bool CGuaJi::IsStageGift() const {
  return std::ranges::any_of(Rows<StageBreakTemplate>(),
                             [this](auto& gift) { return !BreakStagePrize.contains(gift.type); });
}

bool CGuaJi::IsStageGiftPrompt() const {
  return std::ranges::any_of(Rows<StageBreakTemplate>(), [this](auto& gift) {
    return !BreakStagePrize.contains(gift.type) && gift.stageid < g_Hero.idStage;
  });
}
