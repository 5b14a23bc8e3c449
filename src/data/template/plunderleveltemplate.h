#pragma once

#include "data/template.h"

/// Which players' levels a band of mines is for, and what it yields.
struct PlunderLevelTemplate {
  int entry;
  int min, max;
  int type;  ///< PlunderType
  int id;    ///< thousands of the mines' ids
};
