#pragma once

#include "data/template.h"

/// What top-ups during an event bring.
struct ChargeAwardTemplate {
  int entry;     ///< by which the tier's state is kept
  int type;      ///< event: 5 total, 6 single, 7 daily
  int type1;     ///< its variant
  int num;       ///< yuan to top up
  int times;     ///< how often it can be claimed
  Items reward;  ///< the third field is an effect on the card
  std::string desc;
};
