#pragma once

#include "data/template.h"

/// Rewards for diamonds spent while the event runs, lowest first.
struct ActiveUseDiamondTemplate {
  int entry;
  int type;  ///< variant of the event
  int pos;
  int diamond;
  int reward;
  std::string desc;
};
