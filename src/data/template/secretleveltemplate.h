#pragma once

#include "data/template.h"

/// Bonus of the secret area for a team's fight power, lowest first.
struct SecretLevelTemplate {
  int entry;
  int type;  ///< grade of the place
  int combat;
  double Courage;
};
