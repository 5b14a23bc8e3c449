// The world boss, whom all players of a server wear down together: how he stands, and what the player has done.
#pragma once

#include <string>
#include <vector>

#include "lib/clock.h"
#include "logic/session.h"

/// What he was worth in the end.
struct WorldBossSummary {
  int win;  ///< 1: he was killed in time
  int rank;
  double DamagePrecent;
  Items prize, winprize;
};

/// The players by the damage that they have done.
struct WorldBossRanking {
  struct Entry {
    Id icon;
    std::string name;
    int level;
    double DamagePrecent;
    int rank;
  };
  std::optional<Entry> myrank;
  std::vector<Entry> rank;
};

class CWorldBossMgr {
 public:
  enum State { Unknown, Waiting, Open, Over };
  /// For so many seconds, as far as the server knows.
  void SetState(int state, double seconds);
  /// One who waits is open once his time has come, until the server tells more.
  bool IsOpen() const;
  bool IsHasOver() const;
  Timer remaining;  ///< in this state

  void SetBlood(double blood);
  double hp = 0, maxHp = 0;
  int lv = 1;
  std::string killer;  ///< "" for none

  int buff = 0;  ///< percent more damage, which the player has bought
  int myrank = 0;
  bool isauto = false;  ///< the server fights for him
  Timer cooldown;       ///< until he can fight again
  WorldBossRanking ranking;
  std::optional<WorldBossSummary> summary;  ///< has come during a fight, and shows after it

 private:
  int state = Unknown;
};

extern CWorldBossMgr WorldBossMgr;
