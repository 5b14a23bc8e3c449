#pragma once

#include "data/template.h"

/// Heroes that medals and diamonds buy.
struct WarrioSupchangetime {
  int id;
  int day;  ///< 1 to 6, 0 is Sunday
  int warriorid;
  int sign;  ///< 1: the hero of the day
  int medal, diamond;
};
