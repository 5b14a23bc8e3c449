#pragma once

#include "data/template.h"

/// Rewards for the player's own share in the tree.
struct ChristmasScoreTemplate {
  int entry;
  int type;  ///< variant of the event
  int pos;
  int score;
  Items prize;
};
