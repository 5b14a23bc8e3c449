#pragma once

#include "data/template.h"

/// What earns points in the contests; the first five rows are those of each AllActivityType.
struct ActiveScoreTemplate {
  int entry;
  int activetype;
  int type;
  int minscore;        ///< points for a place in the ranking
  int consume, score;  ///< so many points for so much
};
