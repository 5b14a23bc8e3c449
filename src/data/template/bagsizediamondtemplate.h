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
