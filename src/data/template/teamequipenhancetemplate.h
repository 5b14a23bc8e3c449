#pragma once

#include "data/property.h"
#include "data/template.h"

/// Enhancing a slot of the main character's equipment. The rows of a slot are its levels from 1 on.
struct TeamEquipEnhanceTemplate {
  int entry;
  int pos;  ///< slot, 1 to 9
  int enhancelv;
  int needgold;
  Id needitem1;
  int neednum1;
  Id needitem2;
  int neednum2;
  Id needitem3;
  int neednum3;
  PropertyPairs attr;  ///< of the slot at this level, not on top of the level below
};
