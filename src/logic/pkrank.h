// The ladder: the player's tier and how he has come there, his team, and whom he fights next.
#pragma once

#include <string>

#include "logic/session.h"
#include "logic/teams.h"

struct PkSegmentTemplate;

struct PkOpponentRecord {
  Id targerid;  ///< 0 for none
  std::string targename;
  int targerank;  ///< his tier
  int targelevel;
  Id icon;
  std::int64_t fight;
  Id serverid;     ///< 0 for the player's own
  double winrate;  ///< in percent
};

class CPkRank {
 public:
  int MatchingCount = 0;              ///< matches left today
  int buyMatchingUse = 0;             ///< matches bought today
  int rank = 0;                       ///< tier, 0 for none
  std::int64_t rankIntegral = 0;      ///< score
  int rankSession = 0, rankWins = 0;  ///< matches of this season, and those won
  double winRate = 0;                 ///< in percent
  bool isGet = false;                 ///< today's reward for the tier is claimed
  bool isRankUp = false;              ///< he has reached a new tier and has not heard of it
  ChosenTeam heroInBattle;
  PkOpponentRecord EnemyInformation{};

  /// What the server tells of him.
  void SetMyInfo(Json info);
  void SetTeam(TeamLayout team);
  void SeasonReset();

  static int GetRankByScore(std::int64_t score);
  const PkSegmentTemplate* GetTier() const;
  std::string GetRankName() const;  ///< "" for who has no tier yet
  int GetDailyMatches() const;
  int GetWinScore() const;
  int GetLoserScore() const;  ///< what a defeat takes
  /// The heroes of the ladder's team whom he still has.
  Warriors GetHeroes() const;
  int GetWarriorCoutScore() const;  ///< the fewer heroes win, the more a victory brings on top
  static int GetWarriorCoutScore(std::size_t heroes);
};

inline CPkRank g_pkrank;
CLEARED_AT_LOGIN(g_pkrank);
