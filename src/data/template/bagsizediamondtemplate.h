#pragma once

#include "data/datadef.h"
#include "data/template.h"

/// How a bag grows, step by step.
struct BagSizeDiamondTemplate {
  int entry;
  int type;     ///< BagSizeType
  int level;    ///< expansions bought
  int size;     ///< places it has then
  int diamond;  ///< price of the last expansion
};

namespace Template {

/// The step after the one at which a bag has that size; nullptr when there is none.
const BagSizeDiamondTemplate* GetNextBagDataBySize(BagSizeType::Type bag, int size);
int GetBagSizeByLevelAndType(BagSizeType::Type bag, int level);  ///< 0 for a level that does not exist
int GetMaxBagSizeByType(BagSizeType::Type bag);

}  // namespace Template
