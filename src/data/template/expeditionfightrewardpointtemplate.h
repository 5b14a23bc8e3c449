#pragma once

#include "data/template.h"

/// The fights of the expedition: three for each gate.
struct ExpeditionFightRewardPointTemplate {
  int entry;
  int gates;
  int star;  ///< difficulty, and what winning counts
  int exp, gold;
  int idstage;
  std::int64_t fight;  ///< the enemy's fight power
};
