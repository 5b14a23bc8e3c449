#pragma once

#include "data/template.h"

/// What the fund's owners get once so many players have bought it.
struct FundBlukTemplate {
  int entry;
  int pos;
  int nums;
  Items items;
};
