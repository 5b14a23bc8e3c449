// Rewards for what is topped up during a holiday.
#pragma once

#include "data/template.h"

struct chargefestivalTemplate {
  int entry;
  int type;  ///< variant of the event
  int rmb;
  Items items;
  std::string desc;
};
