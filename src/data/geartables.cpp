/*
 * Finds rows for awakened equipment, by a composed id or by a search through ascending levels.
 */
#include "data/geartables.h"

#include "data/template/teamequipappendattrlvcfg.h"

const TeamEquipAwakeTemplate* Template::GetTeamEquipAwakeTemplate(int slot, int quality, int level) {
  // Slot 3, quality 4 and level 12 give row 3412.
  return level ? Find<TeamEquipAwakeTemplate>(slot * 1000 + quality * 100 + level) : nullptr;
}

std::pair<int, int> Template::GetTeamEquipAppendAttrCondition(int quality, int awakening) {
  auto* row = Find<TeamEquipAppendAttrLvCfg>(quality);
  if (!row) return {1, 0};
  // With levels {5, 10, 20}, awakening 10 gives {3, 20}: a level just reached counts as unlocked.
  auto next = std::ranges::upper_bound(row->levels, awakening);
  return {int(next - row->levels.begin()) + 1, next == row->levels.end() ? 0 : *next};
}
