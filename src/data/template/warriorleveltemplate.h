#pragma once

#include "data/property.h"
#include "data/template.h"

/// Hero levels. See Template::GetHeroUpLevelTemplate for a hero's attributes at a level.
struct WarriorLevelTemplate {
  int level;
  int transferlv;  ///< above 0: the main character must have been reborn that often
  int quality;     ///< and the hero's card must have this quality
  int gold;        ///< from the level below
  Items items;     ///< only the first counts
  PropertyPairs baseattr;
};
