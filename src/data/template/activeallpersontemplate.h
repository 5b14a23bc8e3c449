#pragma once

#include "data/template.h"

/// Rewards for points in the contests, lowest first.
struct ActiveAllPersonTemplate {
  int entry;
  int activetype;  ///< AllActivityType
  int type;
  int pos;  ///< by which the server tells what was claimed
  int score;
  Items price;
};
