#pragma once

#include "data/template.h"

/// What another throw costs in diamonds. All past the last row cost what that one costs.
struct club_heroChangeCost {
  int entry;
  int num;
};
