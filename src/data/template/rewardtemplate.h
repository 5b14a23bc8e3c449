#pragma once

#include "data/template.h"

/// What a reward holds, an item a row. Other tables name rewards by `rewardEntry`.
struct RewardTemplate {
  int entry;
  int rewardEntry;
  Id itemEntry;
  std::string itemCount;  ///< a number, or a formula of the player's level "Lv"
  int Maxcount;
  int showPrority;
};
