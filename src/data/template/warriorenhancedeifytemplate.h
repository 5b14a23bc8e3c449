#pragma once

#include "data/template.h"

/// Enhancing a god weapon, level by level from 1.
struct WarriorEnhanceDeifyTemplate {
  int entry;
  int warriorid;
  std::string cehuayong;
  int level;
  int attrRate;  ///< percent on top of the weapon's attributes
  Items needitems;
  int effectType;  ///< which effect of its look the weapon shows
};
