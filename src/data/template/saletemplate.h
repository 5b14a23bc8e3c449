#pragma once

#include "data/template.h"

/// Packs for diamonds, at a discount while the event runs.
struct SaleTemplate {
  int id;
  int type;  ///< variant of the event
  Items items;
  int times;               ///< purchases allowed
  int diamond, costPrice;  ///< now, and otherwise
  std::string desc;
  int vip;  ///< VIP level needed
};
