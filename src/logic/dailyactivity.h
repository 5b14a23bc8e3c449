// The daily stages.
#pragma once

#include <set>

#include "logic/session.h"

class CDailyActivity {
 public:
  enum StageType { Gold = 2, Medicine, Material, Gem };
  std::set<int> passed;  ///< stages that the player has won
};

inline CDailyActivity g_DailyActivity;
CLEARED_AT_LOGIN(g_DailyActivity);
