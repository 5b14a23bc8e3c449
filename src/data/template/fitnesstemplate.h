#pragma once

#include "data/template.h"

/// Training: the rows are the levels of a line of training, from 0 on.
struct FitnessTemplate {
  int lv;
  int attri;      ///< what the line gives
  int potential;  ///< training points that complete the level
  int Gold;       ///< to pay when it is completed
};
