// The daily stages.
#pragma once

#include <map>
#include <set>

#include "logic/session.h"

class CDailyActivity {
 public:
  enum StageType { Gold = 2, Medicine, Material, Gem };
  std::set<int> passed;          ///< stages that the player has won
  std::map<int, int> challengeCount;  ///< attempts left today, by kind
};

inline CDailyActivity g_DailyActivity;
CLEARED_AT_LOGIN(g_DailyActivity);
