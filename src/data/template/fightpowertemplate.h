#pragma once

#include "data/template.h"

/// What each fight-power level adds to the player's attributes.
struct FightPowerTemplate {
  int id;
  int power;
  std::vector<std::pair<int, double>> property;  ///< attribute and value
};
