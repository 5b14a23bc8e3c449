#pragma once

#include "data/template.h"

/// Where the lords stand on their map.
struct LordVectorTemplate {
  int entry;  ///< lord
  int x, y;
};
