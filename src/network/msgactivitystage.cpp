#include "network/msgactivitystage.h"

#include "logic/dailyactivity.h"

void CMsgActivityStage::Process(const Json& reply) {
  if (reply["Action"].Int() == UPDATE_COUNT)
    Take(reply, "challengeCount", g_DailyActivity.activityStagesCount[reply["type"].As<int>()]);
  Take(reply, "coolDown", g_DailyActivity.coolDown);
}

void CMsgActivityStage::OnNewDay() { g_DailyActivity.activityStagesCount.clear(); }
