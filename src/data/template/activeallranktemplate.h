#pragma once

#include "data/template.h"

/// Rewards of the contests' rankings; the rows of a contest are its places.
struct ActiveAllRankTemplate {
  int entry;
  int activetype;  ///< AllActivityType
  int type;
  int rank;
  Items price;
};
