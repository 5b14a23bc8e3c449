#pragma once

#include "data/template.h"

/// Rewards of the ranking by top-up.
struct ActivelyChargeParadeTemplate {
  int entry;
  int type;     ///< variant of the event
  int rank;     ///< 1000: for everybody who reaches `limint`
  Items items;  ///< the third field is an effect on the card
  std::string desc;
  int limint;  ///< yuan
};
