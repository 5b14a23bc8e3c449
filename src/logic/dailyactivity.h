// The daily stages.
#pragma once

#include <algorithm>
#include <cmath>
#include <map>
#include <set>

#include "lib/clock.h"
#include "logic/session.h"

class CDailyActivity {
 public:
  enum StageType { Gold = 2, Medicine, Material, Gem };
  std::set<int> passed;          ///< stages that the player has won
  std::map<int, int> challengeCount;  ///< attempts left today, by kind

  // The stages of activities.

  std::map<int, int> activityStagesCount;  ///< how often he has been there today, by kind
  std::map<int, Timer> coolDown;           ///< until he can go there again
  int GetActivityStagesCoolDown(int kind) const {
    auto told = coolDown.find(kind);
    return told == coolDown.end() ? 0 : int(std::ceil(std::clamp(told->second.Left(), 0.0, 1e9)));
  }
};

inline CDailyActivity g_DailyActivity;
CLEARED_AT_LOGIN(g_DailyActivity);
