#pragma once

#include "data/property.h"
#include "data/template.h"

/// Destiny levels, in order from 1 for each card; their number is the card's highest destiny level.
struct WarriorDestinyTemplate {
  int entry;
  int card;
  int level;
  PropertyPairs attr;  ///< the whole bonus at this level, not the step
  PropertyPairs lock;  ///< the talent that this level unlocks, if any
  Items subitem;
  int gold;
  int wlevel;  ///< lowest hero level
};
