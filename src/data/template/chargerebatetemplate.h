#pragma once

#include "data/template.h"

/// Rewards for a single top-up.
struct ChargeRebateTemplate {
  int entry;
  int type;  ///< variant of the event
  int pos;
  int rmb;
  int reward;
  std::string desc;
};
