#pragma once

#include "data/template.h"

/// Recommended line-ups: Find<BestTeam>(faction * 10 + tier).
struct BestTeam {
  int entry;
  std::string Title;
  std::vector<int> Warrid;  ///< six cards
  int Battle;               ///< the stage on which the line-up can be watched
  std::string Desc;
};
