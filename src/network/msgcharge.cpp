/*
 * Sorts the replies about topping up by their action: event data goes whole to g_ChargeEvents,
 * remaining times to g_WelfActivityMgr, first charges to flags in g_Hero. The continuous charge
 * has its own keeper, which also hears of the new day.
 */
#include "network/msgcharge.h"

#include "data/constanttemplate.h"
#include "logic/chargeevents.h"
#include "logic/continuouscharge.h"
#include "logic/hero.h"
#include "logic/welfactivitymgr.h"
#include "ui/charge/charge.h"

namespace {

using namespace ActivityType;

void TakeFirstCharge(int rmb) {
  auto& tiers = ConstantTemplate.CHARGE_RMB;
  // An amount that is not in the table gives tiers.size(), which the check below refuses. With
  // tiers of 6, 30 and 98, 30 gives index 1 and 50 gives 3.
  const auto tier = std::size_t(std::ranges::find(tiers, rmb) - tiers.begin());
  if (tier < std::min(tiers.size(), g_Hero.chargePrizeGet.size())) g_Hero.chargePrizeGet[tier] = true;
}

}  // namespace

void CMsgCharge::Process(const Json& reply) {
  const double remain = reply["remain"].Number();
  switch (reply["Action"].Int()) {
    case SINGLE_CHARGE: g_ChargeEvents.Set(SingleCharge, reply); break;
    case TOTAL_CHARGE: g_ChargeEvents.Set(TotalCharge, reply); break;
    case HOLIDAY: g_ChargeEvents.Set(Holiday, reply); break;
    case DIAMOND_TOTAL: g_ChargeEvents.Set(DiamondTotal, reply); break;
    case CHARGE_REBATE_MAIL: g_WelfActivityMgr.SetEventTime(ChargeReturn, remain); break;
    case CHARGE_STATUS:
      for (int rmb : reply["firstcharge"].As<std::vector<int>>()) TakeFirstCharge(rmb);
      break;
    case CONTINUETOP_UPINFO:
      // With no time left the details stay as they were, but the next case still sets the time.
      if (remain > 0) g_ContineCharge.SetInfo(reply);
      [[fallthrough]];
    case CONTINUEOPEN: g_WelfActivityMgr.SetEventTime(ContinuousChare, remain); break;
    case ACTIVITCHARGEHAPPY:
      g_WelfActivityMgr.SetEventTime(ChargeHappy, remain);
      Take(reply, "info", g_Charges.chargeData);
      break;
  }
}

void CMsgCharge::OnNewDay() { g_ContineCharge.NextDay(); }
