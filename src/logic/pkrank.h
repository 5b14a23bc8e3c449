// The ladder.
#pragma once

#include <string>

#include "logic/session.h"

class CPkRank {
 public:
  int MatchingCount = 0;   ///< matches left today
  int buyMatchingUse = 0;  ///< matches bought today
  int rank = 0;            ///< tier
  int HeroBattleCount = 0;  ///< heroes in the ladder's team

  std::string GetRankName() const;  ///< "" for who has no tier yet
  int GetDailyMatches() const;
  int GetWinScore() const;
  int GetLoserScore() const;        ///< what a defeat takes
  int GetWarriorCoutScore() const;  ///< the fewer heroes win, the more a victory brings on top
};

inline CPkRank g_pkrank;
CLEARED_AT_LOGIN(g_pkrank);
