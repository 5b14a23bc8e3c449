#pragma once

#include "data/template.h"

/// Rewards for all, by the health that the world's boss has lost.
struct WorldBossDamagePrizeTemplate {
  int entry;
  int damage;  ///< percent
  Items items;
};
