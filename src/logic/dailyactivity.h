// The daily stages.
#pragma once

#include <algorithm>
#include <cmath>
#include <map>
#include <set>

#include "logic/session.h"

class CDailyActivity {
 public:
  enum StageType { Gold = 2, Medicine, Material, Gem };
  std::set<int> passed;          ///< stages that the player has won
  std::map<int, int> challengeCount;  ///< attempts left today, by kind

  // The stages of activities.

  std::map<int, int> activityStagesCount;  ///< how often he has been there today, by kind
  std::map<int, double> coolDown;          ///< seconds until he can go there again, when the server told
  double coolDownStart = 0;                ///< the time of that
  int GetActivityStagesCoolDown(double now, int kind) const {
    auto told = coolDown.find(kind);
    const double left = told == coolDown.end() ? 0 : told->second - (now - coolDownStart);
    return int(std::ceil(std::clamp(left, 0.0, 1e9)));
  }
};

inline CDailyActivity g_DailyActivity;
CLEARED_AT_LOGIN(g_DailyActivity);
