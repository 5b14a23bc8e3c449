#pragma once

#include "data/template.h"

/// The gift that each VIP level may buy once; the row's place is the level.
struct VipGiftTemplate {
  int oldprize;  ///< diamonds that it is said to be worth
  int prize;     ///< diamonds that it costs
  Items items;   ///< the third field is an effect on the card
};
