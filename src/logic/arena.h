// The arena: the player's rank and what it has earned, whom he may challenge, and how his last fights ended.
// His main team defends him.
#pragma once

#include <set>

#include "lib/clock.h"
#include "logic/warrior.h"

/// Somebody whom he may challenge.
struct ArenaOpponentRecord {
  Id user_id;
  int rank;
  std::string name;
  int level;
  std::int64_t fighting;
  int warriorid;  ///< his look
};

/// Whom he looks at before a fight.
struct ArenaDefenceRecord {
  Id user_id;
  int rank;
  std::string name;
  std::int64_t fighting;
  TeamLayout defLayout;
  struct Hero {
    Id entry;
    int level;
  };
  std::vector<Hero> detail;

  int GetLevel(Id hero) const;  ///< 1 for a hero of whom nothing is told
};

struct ArenaReportRecord {
  Id id;
  double time;  ///< of the fight
  std::string name;
  int lv;
  int iswin;  ///< 0: he has lost
  std::string content;
  int icon;
};

class CArena {
 public:
  int arenaLeftCnt = 5;  ///< fights left today
  int arenaBuyCnt = 0;   ///< fights bought today
  int rank = 0;
  int hisRank = 0;         ///< the best ever, 0 while it is unknown
  int yesterdayRank = 0;   ///< 0: there are no red packets to hand out
  std::set<int> hisPrize;  ///< rewards of AthleticeHisprizeTemplate that have been claimed
  std::vector<ArenaOpponentRecord> arenaTarget;
  ArenaDefenceRecord enemyArena;
  std::vector<ArenaReportRecord> arenaReport;  ///< the newest first

  /// The rewards that can be claimed, by their `pos`.
  std::vector<int> GetHisCanGet() const;

  /// What is known of an opponent comes in two steps. Another one starts anew.
  void SetEnemyArenaData(Json record);
  /// Adds those that are new, as they are told: with the seconds that have passed.
  void SetArenaReportData(std::vector<ArenaReportRecord> news);
  Id GetLastArenaReportID() const { return arenaReport.empty() ? 0 : arenaReport.front().id; }

  /// So many seconds from now on he can't challenge anybody.
  void SetArenaCd(double seconds);
  double GetArenaCd() const;  ///< seconds left, 999 while nothing is known
  bool MustWait() const { return cooldown && !cooldown->IsOver(); }  ///< as far as is known

 private:
  std::optional<Timer> cooldown;
};

extern CArena g_Arena;
