// The player's quests, and what a day's activity has brought.
#pragma once

#include "logic/session.h"

class CQuestSystem {
 public:
  int mActivityPoint = 0;  ///< today's

  /// Goes to the window or the fight that quests of that kind are about.
  void QuickGo(int type);
};

inline CQuestSystem g_QuestSystem;
CLEARED_AT_LOGIN(g_QuestSystem);
