#pragma once

#include "data/template.h"

/// Heroes that medals buy.
struct WarriorExchangeTemplate {
  int entry;
  int day;  ///< 1 to 6, 0 is Sunday
  int warriorid;
  int money;
};
