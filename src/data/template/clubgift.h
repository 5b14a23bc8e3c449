#pragma once

#include "data/template.h"

/// The levels of the chest that a club fills together.
struct ClubGift {
  int level;
  int exp;       ///< that fills the level
  int boxlimit;  ///< small boxes that a player can hold
};
