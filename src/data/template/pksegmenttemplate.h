#pragma once

#include "data/template.h"

/// The tiers of the ladder, highest first.
struct PkSegmentTemplate {
  int entry;
  int rank;  ///< tier, 7 is the highest
  std::string name;
  std::string pic;
  int minScore, maxScore;
  Items prize;  ///< a day
};
