#pragma once

#include "data/template.h"

/// The red packets that yesterday's best of the arena hand out.
struct AthleticsRedPacket {
  int entry;
  int rank;
  int num;
  int rewardID;
};
