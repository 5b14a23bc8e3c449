#pragma once

#include "data/template.h"

/// Heroes that medals buy.
struct WarriorExchangeTemplate {
  int entry;
  int day;  ///< 1 to 7; Sunday is also 0
  int warriorid;
  int money;
};
