#pragma once

#include "data/template.h"

/// What can be bet on the tournament's fights.
struct CrossServerPkBetTemplate {
  int entry;
  int type;  ///< SCPKGameType
  int pos;
  int gold;
};
