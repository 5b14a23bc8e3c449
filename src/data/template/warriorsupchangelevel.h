#pragma once

#include "data/template.h"

/// Who may buy heroes for medals and diamonds, and at what price.
struct WarriorSupchangelevel {
  int id;
  int level;
  int type;       ///< 1 a player's level, 2 a VIP level
  int warriorid;  ///< no hero: tenths of the price, except 1, which is the full price
};
