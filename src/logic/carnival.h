// The carnival: for seven days each day brings new quests, and finished ones add up to more.
#pragma once

#include <map>
#include <set>
#include <vector>

#include "lib/json.h"
#include "logic/session.h"

struct seven_quest;

struct CarnivalProgressRecord {
  int type, limit;
  std::vector<int> times;  ///< by day, from the first
  std::set<int> isget;     ///< claimed quests
};

class CCarnival {
 public:
  /// The days to choose from, and the days that have passed in all.
  int carnivalDay = 0, realDay = 0;
  double end = 0;  ///< date of the server

  void SetCarnivalTime(double secondsLeft);
  double GetCarnivalTotalTime() const;  ///< seconds left
  void SetDay(int day);
  void NextDay() { SetDay(carnivalDay + 1); }
  void UpdateCarnivalItem(const CarnivalProgressRecord& record);
  /// The answer to a claim. A pack counts as bought only when the server lists it.
  void SetClaimed(int quest);

  using Quests = std::vector<const seven_quest*>;
  std::vector<Quests> GetCarnivalActivity(int day) const;  ///< its tabs
  Quests Achievements() const;

  int Progress(const seven_quest& quest) const;
  bool IsReached(const seven_quest& quest) const;
  bool IsClaimed(const seven_quest& quest) const;
  bool IsClaimable(const seven_quest& quest) const;
  bool IsAnyClaimable(int day) const;
  /// Those of later days count from their own day on.
  int GetCarnivalFinishedCounts() const;

 private:
  std::map<std::pair<int, int>, std::vector<int>> times;  ///< by type and limit
  std::set<int> claimed, finished;                        ///< what was finished once remains so
};

extern CCarnival g_Carnival;
