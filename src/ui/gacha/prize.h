// What a draw has brought.
#pragma once

#include "data/constanttemplate.h"
#include "lib/json.h"
#include "logic/warrior.h"

struct Prize {
  enum { Thing = 0, Duplicate = 2 };  ///< anything else is a hero who is new

  int type = Thing;
  Id item = 0;  ///< or the card of a hero
  std::int64_t num = 1;
  Id chip = 0;  ///< what a hero whom the player has already is paid out in

  /// What lies on its card.
  Item Shown() const { return {type == Duplicate ? chip : item, num, 0}; }
  /// Good heroes are shown off.
  bool IsHero() const {
    return type != Thing && !ConstantTemplate.IsSoulID(item) &&
           Warrior({.entry = item}).GetQuality() >= ConstantTemplate.GachaShowQuality;
  }
};
using Prizes = std::vector<Prize>;

/// Shows the first of the items that came with a draw, or nothing.
void ShowExtra(Ref card, const Items& extra);
