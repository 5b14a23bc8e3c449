#pragma once

#include "data/template.h"

/// The same for holidays.
struct SaleOtherTemplate {
  int id;
  int type;  ///< variant of the event
  Items items;
  int times;               ///< purchases allowed
  int diamond, costPrice;  ///< now, and otherwise
  std::string desc;
  int vip;  ///< VIP level needed
};
