// The main character's equipment where reading its tables takes more than a look-up.
#pragma once

#include "data/template/teamequipawaketemplate.h"

namespace Template {

/// A slot's awakening with a piece of this quality; nullptr while it is not awakened, and past the highest
/// level.
const TeamEquipAwakeTemplate* GetTeamEquipAwakeTemplate(int slot, int quality, int level);

/// Which of a piece's attached attributes unlocks next, counted from 1, and the level of awakening for it; 0
/// when all are unlocked.
std::pair<int, int> GetTeamEquipAppendAttrCondition(int quality, int awakening);

/// How many steps of a resonance a level reaches, and the last of them; {0, nullptr} below the first.
template <class Resonance>
std::pair<int, const Resonance*> GetKeyValueByLv(int level) {
  auto& steps = Rows<Resonance>();
  int reached = std::ranges::upper_bound(steps, level, {}, &Resonance::lv) - steps.begin();
  return {reached, RowAt<Resonance>(reached)};
}

}  // namespace Template
