#pragma once

#include "data/property.h"
#include "data/template.h"

/// Advancing a slot of the main character's equipment. The rows of a slot are its levels from 1 on.
struct TeamEquipAdvanceTemplate {
  int entry;
  int pos;  ///< slot, 1 to 9
  int lv;
  int exp;             ///< counted from level 0
  PropertyPairs attr;  ///< of the slot at this level
};
