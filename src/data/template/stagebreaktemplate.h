#pragma once

#include "data/template.h"

/// Rewards for passing certain main stages.
struct StageBreakTemplate {
  int entry;
  int type;     ///< as the claim names it
  int stageid;  ///< main stage to pass
  Items prize;
};
