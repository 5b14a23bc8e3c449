// Events in which the players of a server compete: for levels, for fight power, and for points of five kinds.
#pragma once

#include <map>

#include "lib/json.h"

/// The ranking by level, or by fight power: who has won it, and which variant of the event it was.
struct ParadeRecord {
  int type;
  struct Winner {
    std::string name;
  };
  std::vector<Winner> info;  ///< the first one first
};

/// What the player has reached in a contest.
struct ContestRecord {
  std::int64_t score;
  std::vector<int> price;  ///< claimed rewards of ActiveAllPersonTemplate, by their `pos`
};

struct ContestRankRecord {
  Id user_id;
  std::string name;
  std::int64_t score;
};

class CContests {
 public:
  enum Parade { Level = 1, FightPower };
  std::map<int, ParadeRecord> parades;

  // By AllActivityType.

  std::map<int, ContestRecord> data;
  std::map<int, std::vector<ContestRankRecord>> ranks;
  int GetActivityRank(int contest) const;  ///< the player's place, 0 for none
  /// A reward can be claimed.
  bool IsActivityPrompt(int contest) const;

  // The ranking by what has been topped up.

  int chargeRankType = 0;  ///< variant
  struct ChargeRecord {
    std::string name;
    Id user_id;
    double charge;
  };
  std::vector<ChargeRecord> chargeRank;  ///< the first one first
  double myCharge = 0;
  int GetChargeRank() const;  ///< the player's place, 0 for none

  /// Tabs whose dot the player has put out by looking at them, by WELF_TYPE.
  std::set<int> looked;

  // The draw event.

  double gachaEnd = 0;  ///< 0 while there is none
  double GetGachaTime(double now) const { return std::max(gachaEnd - now, 0.0); }
};

extern CContests g_Contests;
