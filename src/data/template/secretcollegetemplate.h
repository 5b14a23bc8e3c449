#pragma once

#include "data/template.h"

/// Bonus of the secret area for club members in the same place, fewest first.
struct SecretcollegeTemplate {
  int entry;
  int type;  ///< grade of the place
  int number;
  double college;
};
