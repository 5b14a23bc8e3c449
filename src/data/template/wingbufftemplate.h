#pragma once

#include "data/template.h"

/// The vitality that wings of each level give the player in idle fights.
struct WingBuffTemplate {
  int Lv;
  std::string Name, Des;
  int limit;  ///< the most points that gather
};
