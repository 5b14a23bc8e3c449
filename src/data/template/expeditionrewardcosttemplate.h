#pragma once

#include "data/template.h"

/// The chests of the expedition. Each can be opened twice.
struct ExpeditionRewardCostTemplate {
  int entry;
  int guanka;  ///< stars that it takes
  int times;   ///< 1 for nothing, 2 for diamonds
  int price;
  int reward;
  std::vector<Id> campaignitem;  ///< what may be in it
};
