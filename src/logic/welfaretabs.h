// The tabs of the welfare window. Their rows stand in WelfareTemplate; whether a tab is there now, and has a dot,
// its event tells beside its logic:
//
//   const WelfareTab kTurntable(WELF_TYPE::DiamondTurn, [] { return g_Wheel.IsOn(); }, [] { return g_Wheel.HasTurns(); });
//
// One that nothing is told of is always there and never has a dot. One that goes when all of it has been taken, before
// its event is over, tells last how long who looks at it may stay.
#pragma once

#include <functional>

#include "data/template/welfaretemplate.h"

class WelfareTab {
 public:
  WelfareTab(int type, std::function<bool()> isThere, std::function<bool()> hasDot = {},
             std::function<bool()> lasts = {});
  static bool IsThere(int type);
  static bool Lasts(int type);
  static bool HasDot(int type);

  // Pages of the window: 1 welfare, 2 events, 3 holidays.

  static bool IsAnyThere(int page);
  /// Counts tabs that are not there as well. With `unlocked` only those for which the player's level is high
  /// enough.
  static bool HasAnyDot(int page, bool unlocked = false);
};
