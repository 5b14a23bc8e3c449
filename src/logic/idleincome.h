// What the idle fight brings the player besides the waves themselves: income for diamonds, what the speed mode has
// earned, and gifts for the stages that he has passed.
#pragma once

#include <set>

#include "logic/session.h"

class CIdleIncome {
 public:
  // Income of some hours at once, for diamonds.

  int SpeedUpTimes = 0;  ///< bought today
  int TotleUpTimes = 0;  ///< each makes the next one a minute longer, up to a number
  double GetSpeedUpSeconds() const;
  void OnSpeedUp();

  /// Qualities of equipment, 1 to 4, that are sold as soon as they are found.
  std::set<int> guajisell;
  bool IsSellAll() const { return guajisell.size() == 4; }

  Items GuaJiSpeedRewards;  ///< what the speed mode has brought and nobody has taken yet
  void SetSpeedRewards(Items rewards);

  // Gifts for passing certain stages.

  std::set<int> BreakStagePrize;   ///< those that have been claimed, by their type
  bool IsStageGift() const;        ///< one of them has not
  bool IsStageGiftPrompt() const;  ///< and its stage has been passed
};

extern CIdleIncome g_IdleIncome;
