#pragma once

#include "data/template.h"

/// Rewards for buying stamina several times in a day.
struct ActiveStaminaTemplate {
  int entry;
  int type;  ///< variant of the event
  int pos;
  int stamina;  ///< purchases
  int reward;
  std::string desc;
};
