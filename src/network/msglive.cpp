#include "network/msglive.h"

#include "logic/questsystem.h"

void CMsgLive::Process(const Json& reply) {
  if (reply["Action"].Int() != Info) return;
  Take(reply, "liveness", g_QuestSystem.mActivityPoint);
  Take(reply, "liveweek", g_QuestSystem.mWeekActivityPoint);
  Take(reply, "daily", g_QuestSystem.mGetActivity);
  Take(reply, "weekly", g_QuestSystem.mGetWeekActivity);
}

void CMsgLive::OnNewDay() { g_QuestSystem.Reset(); }
