#pragma once

#include "data/template.h"

/// The levels of awakening at which a piece's attached attributes unlock, one by one.
struct TeamEquipAppendAttrLvCfg {
  int quality;  ///< EquipQuality
  std::vector<int> levels;
};
