#pragma once

#include "data/property.h"
#include "data/template.h"

/// Awakening a slot of the main character's equipment: what the piece in it is then called, and gives.
struct TeamEquipAwakeTemplate {
  int id;  ///< slot * 1000 + quality * 100 + level
  int level;
  int quality;  ///< EquipQuality
  std::string name;
  std::string icon;
  int needgold;
  Items reqitem;
  PropertyPairs property;
};
