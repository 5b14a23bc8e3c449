#pragma once

#include "data/template.h"

/// Heroes that medals and diamonds buy.
struct WarrioSupchangetime {
  int id;
  int day;  ///< 1 to 7; Sunday is also 0
  int warriorid;
  int sign;  ///< 1: the hero of the day
  int medal, diamond;
};
