#pragma once

#include "data/template.h"

/// What each fight-power level adds to the player's attributes.
struct FightPowerTemplate {
  int id;
  int power;
  std::vector<std::pair<int, double>> property;  ///< attribute and value
};

namespace Template {

/// Levels above the last row have its bonus; level 0 has none.
inline const FightPowerTemplate* GetFightPowerCfg(int level) {
  return RowAt<FightPowerTemplate>(std::min<int>(level, Rows<FightPowerTemplate>().size()));
}

}  // namespace Template
