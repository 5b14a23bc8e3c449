#include "network/msgachievement.h"

#include "logic/questsystem.h"

/// The claimed chests come in groups, and each message only adds some.
void CMsgAchievement::Process(const Json& reply) {
  if (reply["Action"].Int() != Info) return;
  reply["Info"].ForEach([](std::string_view, Json group) {
    g_QuestSystem.mGetAchievement.merge(group["isget"].As<std::set<int>>());
  });
}
