#pragma once

#include "data/template.h"

/// Rewards for diamonds spent in a day of the event, lowest first.
struct ActiveEverydayDiamondTemplate {
  int entry;
  int type;  ///< variant of the event
  int pos;
  int diamond;
  int reward;
  std::string desc;
};
