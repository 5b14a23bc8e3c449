#include "network/msgwelfareactivity.h"

#include "data/gamemessage.h"
#include "logic/funds.h"
#include "logic/welfactivitymgr.h"
#include "ui/window.h"

namespace {

void SetOffers(int kind, const Json& reply) {
  if (!reply["remaintime"] || !reply["type"] || !reply["info"]) return;
  g_WelfActivityMgr.LoadSpecialInfo(kind, reply["type"].As<int>(), reply["remaintime"].Number(),
                                    reply["info"].As<std::map<int, int>>());
}

}  // namespace

void CMsgWelfareActivity::Process(const Json& reply) {
  switch (reply["Action"].Int()) {
    case WELFCARD_INFO:
      if (reply["info"]) g_WelfActivityMgr.cards.clear();
      [[fallthrough]];
    case WELFCARD_BUY:
    case WELFCARD_CLAIM:
      for (const WelfCardInfo& card : reply["info"].As<std::vector<WelfCardInfo>>())
        g_WelfActivityMgr.UpdateCardInfo(card);
      break;
    case SPECIAL_OPEN: g_WelfActivityMgr.ClearSpecialInfo(ActivityType::SpecialOffer); [[fallthrough]];
    case SPECIAL_INFO: SetOffers(ActivityType::SpecialOffer, reply); break;
    case SPECIAL_CLOSE: g_WelfActivityMgr.ClearSpecialInfo(ActivityType::SpecialOffer); break;
    case DISCOUNT_OPEN: g_WelfActivityMgr.ClearSpecialInfo(ActivityType::DiscountShop); [[fallthrough]];
    case DISCOUNT_INFO: SetOffers(ActivityType::DiscountShop, reply); break;
    case DISCOUNT_CLOSE: g_WelfActivityMgr.ClearSpecialInfo(ActivityType::DiscountShop); break;
    case VIP_SPECIAL:
      if (Json left = reply["remain"])
        g_WelfActivityMgr.SetEventTime(ActivityType::VIPSpecial, left.Number());
      break;
    case GROWTH_FUND_LOGIN:
      if (Take(reply, "info", g_GrowthFund.info)) g_GrowthFund.bought = true;
      g_GrowthFund.reminds = g_GrowthFund.hasNewDay;
      break;
    case GROWTH_FUND_GET_PRIZE: g_GrowthFund.info.insert(Asked()["id"].As<int>()); break;
    case GROUP_BUYING_CLAIM: g_GoupBuy.bluk.insert(Asked()["pos"].As<int>()); break;
    case GROUP_BUYING_INFO:
      if (!reply["nums"] || !Take(reply["Infos"], "bluk", g_GoupBuy.bluk)) break;
      [[fallthrough]];
    case GROUP_BUYING_TOTLE: Take(reply, "nums", g_GoupBuy.chargeNums); break;
    case GROWTH_FUND_BUY:
      g_GrowthFund.bought = true;
      Tell("GROWTH_FUND_BOUGHT");
      break;
  }
}

void CMsgWelfareActivity::OnSecond(double now) {
  if (g_WelfActivityMgr.EndEvents(now)) DrawWindows();
}

void CMsgWelfareActivity::OnNewDay() {
  g_GrowthFund.hasNewDay = true;
  g_WelfActivityMgr.RefreshClaimTimes();
}
