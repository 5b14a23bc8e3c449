#include "network/msglive.h"

#include "logic/questsystem.h"

void CMsgLive::Process(const Json& reply) {
  if (reply["Action"].Int() == Info && reply["liveness"])
    g_QuestSystem.mActivityPoint = reply["liveness"].As<int>();
}

void CMsgLive::OnNewDay() { g_QuestSystem.mActivityPoint = 0; }
