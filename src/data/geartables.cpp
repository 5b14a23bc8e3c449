#include "data/geartables.h"

const TeamEquipAwakeTemplate* Template::GetTeamEquipAwakeTemplate(int slot, int quality, int level) {
  return level ? Find<TeamEquipAwakeTemplate>(slot * 1000 + quality * 100 + level) : nullptr;
}
