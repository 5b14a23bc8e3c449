#pragma once

#include "data/template.h"

/// Rewards for the week's best motorcycle runs.
struct RankprizeMotocycleTemplate {
  int entry;
  int rank;
  Items price;
};
