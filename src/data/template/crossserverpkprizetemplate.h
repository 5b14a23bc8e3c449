#pragma once

#include "data/template.h"

/// Rewards of the tournament of all servers.
struct CrossServerPkPrizeTemplate {
  int entry;
  int minRank, maxRank;
  Items Prize;
};
