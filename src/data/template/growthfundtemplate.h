#pragma once

#include "data/template.h"

/// What the growth fund pays back, and at which level of the player.
struct GrowthFundTemplate {
  int id;
  int diamond;
  int level;
};
