#pragma once

#include "data/template.h"

/// Rewards for those who decorated most.
struct ChristmasRankTemplate {
  int entry;
  int type;  ///< variant of the event
  int rank;
  Items prize;
};
