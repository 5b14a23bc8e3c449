#pragma once

#include "data/template.h"

/// The player's levels. The last row is the highest level.
struct playerupgradetemplate {
  int level;
  std::int64_t exp;  ///< total experience at which the level ends; a player's experience is never reset
  int maxStamina;    ///< stamina recovers up to here
  int addStamina, transferlv;
  std::vector<int> attr1, attr2, attr3;
};
