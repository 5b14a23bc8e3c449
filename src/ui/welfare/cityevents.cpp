// What the city's event bar shows of cards, funds and the pages of the welfare window.
#include "data/constanttemplate.h"
#include "logic/channel.h"
#include "logic/funds.h"
#include "logic/hero.h"
#include "logic/serverawards.h"
#include "logic/welfactivitymgr.h"
#include "logic/welfaretabs.h"
#include "ui/main/cityevent.h"
#include "ui/main/destinations.h"

namespace {

/// A total top-up is rewarded that the player has reached and not fetched.
bool IsFirstChargeReady() {
  const auto& taken = g_Hero.chargePrizeGet;
  for (std::size_t i = 0; i < std::min(taken.size(), ConstantTemplate.CHARGE_RMB.size()); ++i)
    if (!taken[i] && g_Hero.charge >= ConstantTemplate.CHARGE_RMB[i]) return true;
  return false;
}

bool IsFirstChargeOver() {
  return std::ranges::all_of(g_Hero.chargePrizeGet, [](bool taken) { return taken; });
}

const Destination kServerReward("ServerReward", {}, "ServerRewardPanel");

const CityEvent kEvents[] = {
    CityEvent({.place = 1,
               .icon = "btn_serverreward",
               .name = "CityServerReward",
               .way = "ServerReward",
               .isOn = [] { return !g_ServerAwards.IsReceiveAllAward(); },
               .hasDot = [] { return g_ServerAwards.IsOpenAwardPrompt(); },
               .bubble = [] { return g_ServerAwards.GetOpenAwardBubble(); }}),
    CityEvent({.place = 2,
               .icon = "btn_firstcharge",
               .name = "CityFirstCharge",
               .way = "FirstCharge",
               .isOn = [] { return !IsNoChargeTeam() && !IsFirstChargeOver(); },
               .hasDot = IsFirstChargeReady}),
    CityEvent({.place = 3,
               .icon = "btn_card",
               .name = "CityCard",
               .way = "WelfareCard",
               .isOn = [] { return !IsNoChargeTeam(); },
               .hasDot = [] { return g_WelfActivityMgr.IsCardRedBtnShow(); }}),
    CityEvent({.place = 4,
               .icon = "func_card2",
               .name = "CityFund",
               .way = "Fund",
               .isOn = [] { return g_GrowthFund.HasAnythingLeft() || g_GoupBuy.HasAnythingLeft(); },
               .hasDot = [] { return g_GrowthFund.HasDot() || g_GoupBuy.HasDot(); }}),
    CityEvent({.place = 5,
               .icon = "btn_gift",
               .name = "CityWelfare",
               .way = "Welfare",
               .hasDot = [] { return WelfareTab::HasAnyDot(1, true); }}),
    CityEvent({.place = 6,
               .icon = "btn_wealf",
               .name = "CityActivities",
               .way = "Activities",
               .isOn = [] { return WelfareTab::IsAnyThere(2); },
               .hasDot = [] { return WelfareTab::HasAnyDot(2); }}),
    CityEvent({.place = 13,
               .icon = "btn_holiday",
               .name = "CityHoliday",
               .way = "Holiday",
               .isOn = [] { return WelfareTab::IsAnyThere(3); },
               .hasDot = [] { return WelfareTab::HasAnyDot(3); }}),
};

}  // namespace
