#pragma once

#include "data/template.h"

/// What lies on the motorcycle's track. Each lane is offered to them in this order.
struct MotocycleStageItemTemplate {
  int entry;
  int creatureEntry;
  int type;  ///< 1 hurts, 2 heals, 3 scores
  int amount;
  int sound;
  double rateStart, rateEnd,
      rateChange;  ///< chance to appear: at first, at last, change for each unit of the way
  double rateRStart, rateREnd, rateRChange;  ///< chance to appear again in the next row
};
