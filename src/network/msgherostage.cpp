#include "network/msgherostage.h"

#include "logic/counters.h"
#include "logic/herostage.h"
#include "ui/buymore/panelstaminacomfirm.h"

namespace {

const DailyCounter kBought("memoirchall_times", g_HeroStage.m_challengeBuy);

}  // namespace

Request& CMsgHeroStage::RequestBuyChallengeTimes() { return Ask(BuyChallenge); }

Request& CMsgHeroStage::RequestStageFinish() { return Ask(StageFinish); }

void CMsgHeroStage::Process(const Json& reply) {
  switch (reply["Action"].Int()) {
    case BuyChallenge:
      if (!reply["UserInfo"]) return;
      Take(reply["UserInfo"], "memoirchall_times", g_HeroStage.m_challengeBuy);
      if (g_PanelStaminaComfirm) g_PanelStaminaComfirm.OnBought(CPanelStaminaComfirm::HeroStage);
      break;
  }
}
