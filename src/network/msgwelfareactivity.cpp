#include "network/msgwelfareactivity.h"

#include "data/gamemessage.h"
#include "host/client.h"
#include "host/panels.h"
#include "lib/clock.h"
#include "logic/contests.h"
#include "logic/welfactivitymgr.h"
#include "ui/charge/charge.h"
#include "ui/window.h"

namespace {

void SetOffers(int kind, const Json& reply) {
  if (!reply["remaintime"] || !reply["type"] || !reply["info"]) return;
  g_WelfActivityMgr.LoadSpecialInfo(kind, reply["type"].As<int>(), reply["remaintime"].Number(),
                                    reply["info"].As<std::map<int, int>>());
}

}  // namespace

Request& CMsgWelfareActivity::QuestBuyGrowthFund() { return Ask(GROWTH_FUND_BUY); }

void CMsgWelfareActivity::Process(const Json& reply) {
  const int contest = reply["activetype"].As<int>();
  const double remain = reply["remain"].Number();
  auto& parades = g_Contests.parades;
  switch (reply["Action"].Int()) {
    case WELFCARD_INFO: Take(reply, "info", g_WelfActivityMgr.cards); break;
    case WELFCARD_BUY:
    case WELFCARD_CLAIM:
      for (const WelfCardInfo& card : reply["info"].As<std::vector<WelfCardInfo>>())
        g_WelfActivityMgr.UpdateCardInfo(card);
      break;
    case SPECIAL_INFO:
    case SPECIAL_OPEN: SetOffers(ActivityType::SpecialOffer, reply); break;
    case SPECIAL_CLOSE: g_WelfActivityMgr.ClearSpecialInfo(ActivityType::SpecialOffer); break;
    case DISCOUNT_INFO:
    case DISCOUNT_OPEN: SetOffers(ActivityType::DiscountShop, reply); break;
    case DISCOUNT_CLOSE: g_WelfActivityMgr.ClearSpecialInfo(ActivityType::DiscountShop); break;
    case VIP_SPECIAL: g_WelfActivityMgr.SetEventTime(ActivityType::VIPSpecial, remain); break;
    case LEVEL_PARADE:
    case LEVEL_PARADE_INFO: Merge(parades[CContests::Level], reply); break;
    case FIGHT_PARADE:
    case FIGHT_PARADE_INFO: Merge(parades[CContests::FightPower], reply); break;
    case ACTIVESOPENINFO:
      if (remain > 0) Take(reply, "data", g_Contests.data[contest]);
      break;
    case ACTIVESOPENRANK: Take(reply, "rankinfo", g_Contests.ranks[contest]); break;
    case EGG_OFF:
      g_Contests.gachaEnd = remain > 0 ? Time.GetServerTime() + remain : 0;
      RefreshWnd("GachaPanel");
      break;
    case ACTIVITCHARGEHAPPY:
      if (Take(reply, "info", g_Charges.chargeData)) UpdatePlayerInfo();
      break;
    case GROWTH_FUND_BUY:
      g_GrowthFund.bought = true;
      MessageBoxPanel::ShowMessage(GameMessage("GROWTH_FUND_BOUGHT"));
      break;
  }
  UpdatePlayerInfo();
}

void CMsgWelfareActivity::OnSecond(double now) {
  if (g_Contests.gachaEnd == 0 || now < g_Contests.gachaEnd) return;
  g_Contests.gachaEnd = 0;
  RefreshWnd("GachaPanel");
}

void CMsgWelfareActivity::OnNewDay() { g_WelfActivityMgr.RefreshClaimTimes(); }
