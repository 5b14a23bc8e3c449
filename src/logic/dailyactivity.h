// The daily stages.
#pragma once

#include <algorithm>
#include <cmath>
#include <map>
#include <set>

#include "lib/clock.h"
#include "lib/json.h"
#include "logic/session.h"

class CDailyActivity {
 public:
  enum StageType { Gold = 2, Medicine, Material, Gem };
  std::set<int> passed;               ///< stages that the player has won
  std::map<int, int> challengeCount;  ///< attempts left today, by kind

  /// What the server tells of the kinds; the others stay as they are.
  void SetDailyInfo(Json openType, Json stageInfo);
  bool isStale = false;                   ///< a new day has begun since
  bool IsInSpecialTime(int kind) const;   ///< it is open all day, whatever the weekday
  bool IsDailyStageOpen(int kind) const;  ///< to the player, today
  bool IsDailyStagePass(int stage) const { return !stage || passed.contains(stage); }
  /// The hardest stage of a kind that he can fight, from 1.
  int CalculateHighestStage(int kind) const;

  // The stages of activities.

  std::map<int, int> activityStagesCount;  ///< how often he has been there today, by kind
  std::map<int, Timer> coolDown;           ///< until he can go there again
  int GetActivityStagesCoolDown(int kind) const {
    auto told = coolDown.find(kind);
    return told == coolDown.end() ? 0 : int(std::ceil(std::clamp(told->second.Left() - 1e-6, 0.0, 1e9)));
  }

 private:
  std::map<int, bool> openToday;
  std::map<int, int> special;
};

extern CDailyActivity g_DailyActivity;
