#pragma once

#include "data/template.h"

/// Rewards for the day's best motorcycle run.
struct DailyprizeMotocycleTemplate {
  int entry;
  int pos;  ///< by which the server names it
  int score;
  Items price;
};
