// The player's quests, and what a day's activity has brought.
#pragma once

#include "logic/session.h"

class CQuestSystem {
 public:
  int mActivityPoint = 0;  ///< today's
};

inline CQuestSystem g_QuestSystem;
CLEARED_AT_LOGIN(g_QuestSystem);
