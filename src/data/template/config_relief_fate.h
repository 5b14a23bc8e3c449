#pragma once

#include "data/property.h"
#include "data/template.h"

/// Bonds: attributes for a hero while certain others are in the team. A group is one bond of one character,
/// its rows are the levels, lowest card first.
struct config_relief_fate {
  int type;  ///< the row's number
  std::string name;
  int warrid;
  std::vector<int> fate;  ///< the lowest card of each partner
  PropertyPairs attr;
  int group;
};
