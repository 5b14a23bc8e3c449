#pragma once

#include "data/template.h"

/// A shop for diamonds.
struct ShopDimondTemplate {
  int entry;
  int pos;
  std::string name;
  Id item;
  std::int64_t num;
  int times;  ///< purchases allowed
  int diamond;
};
