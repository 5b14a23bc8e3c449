#pragma once

#include "data/template.h"

/// Rewards for the damage done to the world's boss; the first row is for whoever kills it.
struct WorldBossRankPrizeTemplate {
  int entry;
  int minrank, maxrank;
  Items items;
};
