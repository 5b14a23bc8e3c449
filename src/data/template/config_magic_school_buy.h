#pragma once

#include "data/template.h"

/// What a further research at the same time takes: diamonds, or a VIP level, or the special card.
struct config_magic_school_buy {
  int ID;  ///< the third, fourth ... research
  int diamond;
  int vip;
};
