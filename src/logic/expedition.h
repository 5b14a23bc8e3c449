// The expedition: a run through fifty gates, each at one of three difficulties. Winning brings as many stars,
// which open chests and buy bonuses for the rest of the run.
#pragma once

#include <map>
#include <vector>

#include "lib/json.h"
#include "logic/session.h"

class Warrior;

class CExpeditionMgr {
 public:
  static constexpr int kGates = 50;

  /// What the server tells of the run. What is missing stays.
  void SetInfo(Json info);

  int LatticeIndex = 1;  ///< the gate that comes next
  bool isFail = false;   ///< a fight was lost, which ends the run
  int GetPassed() const { return LatticeIndex - 1; }
  bool IsMaxStep() const { return GetPassed() >= kGates; }

  std::map<int, int> bestStars;     ///< by gate, of all runs
  int allStars = 0;                 ///< all of them together
  int GetHighestStarGates() const;  ///< the last gate that he has won with three stars
  /// A raid passes all gates up to here at once.
  int GetRaidStep() const;
  bool CanRaid() const { return GetRaidStep() > GetPassed(); }

  int curStar = 0;            ///< stars won in this run
  int curBoxStars = 0;        ///< what the last chest took that has been opened
  int mPrizeTime = 0;         ///< how often the chest in hand has been opened
  Items boxItems;             ///< what it held the last time
  bool IsBoxReached() const;  ///< the stars are enough for the next one

  // Bonuses. A choice of three opens after every second gate.

  int buffStars = 0;             ///< what they are paid with
  int buffFloor = 0;             ///< the last choice that has been made
  std::vector<int> chosenBuffs;  ///< in that choice, from 1
  std::map<int, double> buffs;   ///< all that have been bought, by attribute
  bool IsOpenExpedBuff() const;  ///< the first choice has been reached
  bool IsBuffPrompt() const;     ///< one is open and can be paid
  /// The fight power of a hero with them.
  double GetBattle(const Warrior& hero) const;

  // The last raid.

  struct Prize {
    Items normal, extra;
  };
  std::map<int, Prize> raidPrizes;  ///< by gate
  std::map<int, int> raidBoxes;  ///< its chests that are for sale still, by their stars; which opening it is

  int expeditionTimes = 0;             ///< resets made today
  int GetExpeditionRestCount() const;  ///< and left
};

extern CExpeditionMgr g_ExpeditionMgr;
