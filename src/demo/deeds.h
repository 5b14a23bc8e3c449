// What the player of ./play does, for whoever counts it.
#pragma once

namespace Demo {

/// Runs after each request that was not refused.
struct AtDeed {
  explicit AtDeed(void (*count)(int type, int action));
};

void CountSmelted(int pieces);
bool IsQuestDone(int id);
/// How often he has done what quests of that kind ask for.
int TimesDone(int kind);

}  // namespace Demo
