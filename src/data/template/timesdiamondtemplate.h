#pragma once

#include "data/datadef.h"
#include "data/template.h"

/// What the first, the second, the third … purchase of a day costs.
struct TimesDiamondTemplate {
  int entry;
  int type;   ///< Diamond_Cast_Type
  int times;
  int diamond;
};

namespace Template {

/// The price of a purchase, counted from 1. All that lie past the table's last one cost what that one costs.
int GetDiamondCost(Diamond_Cast_Type::Type kind, std::int64_t purchase);

}  // namespace Template
