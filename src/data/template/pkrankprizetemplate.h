#pragma once

#include "data/template.h"

/// Rewards for the places on the ladder at the end of a season.
struct PkRankPrizeTemplate {
  int entry;
  int minRank, maxRank;
  Items prize;
};
