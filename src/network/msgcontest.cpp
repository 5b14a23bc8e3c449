/*
 * Stores rankings and contest data in g_Contests and passes the time left to g_WelfActivityMgr.
 */
#include "network/msgcontest.h"

#include "logic/contests.h"
#include "logic/welfactivitymgr.h"

void CMsgContest::Process(const Json& reply) {
  using namespace ActivityType;
  const int contest = reply["activetype"].As<int>();
  const double remain = reply["remain"].Number();
  auto& parades = g_Contests.parades;
  switch (reply["Action"].Int()) {
    case LEVEL_PARADE:
      // This message brings the time left besides the list; the one below brings the list alone,
      // so both share the merge.
      g_WelfActivityMgr.SetEventTime(LevelRank, reply["remaintime"].Number());
      [[fallthrough]];
    case LEVEL_PARADE_INFO: Merge(parades[CContests::Level], reply); break;
    case FIGHT_PARADE:
      g_WelfActivityMgr.SetEventTime(FightRank, reply["remaintime"].Number());
      [[fallthrough]];
    case FIGHT_PARADE_INFO: Merge(parades[CContests::FightPower], reply); break;
    case CHARGE_RANK:
      g_WelfActivityMgr.SetEventTime(ChargeRank, remain);
      Take(reply, "type", g_Contests.chargeRankType);
      break;
    case CHARGE_RANK_INFO:
      Take(reply, "glory", g_Contests.chargeRank);
      Take(reply, "mycharge", g_Contests.myCharge);
      break;
    case ACTIVESOPENINFO:
      // Data is taken only while the contest runs. With 0 left the old data stays, but the end
      // time is still set by the case below.
      if (remain > 0) Take(reply, "data", g_Contests.data[contest]);
      [[fallthrough]];
    case ACTIVESOPEN: g_WelfActivityMgr.SetEventTime(AllActivity, remain, contest); break;
    case ACTIVESOPENRANK: Take(reply, "rankinfo", g_Contests.ranks[contest]); break;
  }
}
