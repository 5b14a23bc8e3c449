#pragma once

#include "data/template.h"

/// The tournament's points for a fight.
struct ServerPkFightPrizeTemplate {
  int entry;
  int type;  ///< as in CrossServerPkTemplate
  int winScroe, loseScroe;
};
