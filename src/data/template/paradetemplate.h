#pragma once

#include "data/template.h"

/// Rewards of the rankings by level and by fight power.
struct ParadeTemplate {
  int entry;
  int active;  ///< 1 by level, 2 by fight power
  int type;    ///< variant of the event
  int rank;    ///< 1000: for everybody who reaches `limit`
  std::string titletext;
  int limit;
  Items prize;  ///< the third field is an effect on the card
};
