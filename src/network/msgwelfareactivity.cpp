#include "network/msgwelfareactivity.h"

#include "data/gamemessage.h"
#include "host/client.h"
#include "host/panels.h"
#include "lib/clock.h"
#include "logic/contests.h"
#include "logic/welfactivitymgr.h"
#include "ui/charge/charge.h"
#include "ui/window.h"

Request& CMsgWelfareActivity::QuestBuyGrowthFund() { return Ask(GROWTH_FUND_BUY); }

void CMsgWelfareActivity::Process(const Json& reply) {
  const int contest = reply["activetype"].As<int>();
  const double remain = reply["remain"].Number();
  auto& parades = g_Contests.parades;
  switch (reply["Action"].Int()) {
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
}

void CMsgWelfareActivity::OnSecond(double now) {
  if (g_Contests.gachaEnd == 0 || now < g_Contests.gachaEnd) return;
  g_Contests.gachaEnd = 0;
  RefreshWnd("GachaPanel");
}
