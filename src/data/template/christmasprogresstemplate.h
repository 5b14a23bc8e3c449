#pragma once

#include "data/template.h"

/// Rewards for what all players did for the tree together.
struct ChristmasProgressTemplate {
  int entry;
  int type;  ///< variant of the event
  int pos;
  int value;
  Items prize;
};
