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

struct Reward {
  Id itemEntry;
  std::int64_t itemCount;
  int showPrority;  ///< most windows show the highest first
};

namespace Template {

/// The items of a reward in the order of the table, the experience last. Empty for an unknown one.
std::vector<Reward> GetRewards(int reward);
/// The same as windows show them, what matters most first.
Items GetRewardItems(int reward);

}  // namespace Template
