#pragma once

#include "data/datadef.h"
#include "data/template.h"

/// What the first, the second, the third … purchase of a day costs.
struct TimesDiamondTemplate {
  int entry;
  int type;  ///< Diamond_Cast_Type
  int times;
  int diamond;
};
