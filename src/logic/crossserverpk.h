// The weekly tournament of all servers: players sign up, fight for points, and the best sixteen go on in pairs.
// Everybody may bet on one pair of each round. Rounds are called by the players that are left, SCPKGameType; the
// server alone knows the hour.
#pragma once

#include <map>
#include <set>

#include "data/datadef.h"
#include "lib/json.h"
#include "logic/session.h"

/// The rounds that are fought in pairs, in their order.
inline constexpr int kServerPkRounds[] = {SCPKGameType::Top_16, SCPKGameType::Top_8, SCPKGameType::Semifinal,
                                          SCPKGameType::Final};

/// A player in the pairs of a round.
struct ServerPkPlayerRecord {
  std::int64_t id;  ///< his place among the sixteen, by which pairs name him
  std::int64_t user_id;
  std::string name;
  std::int64_t idserver;
  std::int64_t icon;
  std::int64_t fighting;
  int lv;
  int gamenum, wintimes;  ///< fights of this round so far, and those won
};

struct ServerPkBattleRecord {
  std::int64_t id;
  std::int64_t user_id, targetid;
  std::int64_t winner;
  int times;  ///< its number in the match, from 1
};

/// Somebody who can be bet on.
struct ServerPkBetEntry {
  std::int64_t id;  ///< as in ServerPkPlayerRecord
  std::int64_t user_id;
  double odds;
};

/// One side of a fight of the player's own.
struct ServerPkSide {
  std::int64_t user_id;
  std::string name;
  std::int64_t idserver, icon;
  int lv;
  std::int64_t fight;
  int vip;
};
struct ServerPkReport {
  std::int64_t Id;
  int rank;  ///< the round
  int times;
  std::int64_t winner;
  ServerPkSide myinfo, targetinfo;  ///< either may be the player
};

/// One of the last tournament's best.
struct ServerPkTopRecord {
  std::int64_t user_id;
  std::string name;
  std::int64_t idserver, icon;
  int lv;
  std::int64_t score, fighting;
  int wingid, fashion;  ///< 0 for none
};

/// A place in the race for points.
struct ServerPkPointRaceEntry {
  std::int64_t icon;
  std::string server_name;
  int lv;
  std::int64_t score;
};

class CCrossServerPk {
 public:
  bool allowSignUp = false;  ///< the server takes players in
  bool isSignUp = false;     ///< and has taken this one, who has asked
  std::set<int> allowBet;    ///< rounds that can be bet on now
  std::set<int> isBetArray;  ///< and those that he has bet on

  /// Who is far enough takes part without asking.
  bool IsSignedUp() const;
  /// What the server tells of the phase. When it takes players in, the last tournament is forgotten.
  void UpdateAllowInfo(Json info);

  bool IsSignUpPrompt() const { return allowSignUp && !IsSignedUp(); }
  /// He can still bet on that round.
  bool IsPromptByType(int round) const { return allowBet.contains(round) && !isBetArray.contains(round); }
  bool IsMainPrompt() const;
  /// How many fights a match of that round has.
  static int GetFightCount(int round);

  /// The pairs of one round, as the window shows them.
  struct Bracket {
    int curRank = 0;
    std::vector<std::vector<std::int64_t>> groupInfo;  ///< by the players' `id`, 0 for an empty place
    std::map<std::int64_t, ServerPkPlayerRecord> playerInfo;
    std::vector<ServerPkBattleRecord> battleInfo;
  } rankInfos;
  void SetRankInfo(Json reply);
  void UpdateRankInfo(Json news);  ///< of another round it changes nothing
  const ServerPkPlayerRecord* GetRankPlayerInfo(std::int64_t id) const;
  /// The fights of a match by their numbers.
  std::vector<ServerPkBattleRecord> GetRankBattleInfo(std::int64_t player) const;

  struct Bets {
    int rank = 0;
    std::map<std::int64_t, ServerPkBetEntry> bet;
    std::int64_t targetid = 0;  ///< the player whom he has bet on, 0 for nobody
    int pos = 0;                ///< his stake, from 1
  } betInfos;
  void SetBetInfo(Json reply);
  void UpdateBetInfo(Json news);
  void PlaceBet(int round, std::int64_t player, int pos);
  const ServerPkBetEntry* GetBetInfo(std::int64_t id) const;

  std::map<int, ServerPkPointRaceEntry> pointRaceRankInfo;  ///< by place
  int myPointRaceRank = 0;
  std::int64_t myPointRaceScore = 0;
  std::vector<ServerPkReport> pkRankBattleInfo;       ///< the last one first
  std::map<int, ServerPkTopRecord> rankAllBatleInfo;  ///< the last tournament, by place
};

extern CCrossServerPk g_CrossServerPK;
