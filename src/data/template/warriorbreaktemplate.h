#pragma once

#include "data/property.h"
#include "data/template.h"

/// Break levels, in order from 1 for each card; their number is the card's highest break level.
struct WarriorBreakTemplate {
  int entry;
  int card;
  int breaktimes;
  Items item;           ///< a hero card among them is paid with spare heroes of just that card
  int glod;             ///< gold
  int level;            ///< lowest hero level
  PropertyPairs attr;   ///< the whole bonus at this break level, not the step
  PropertyPairs skill;  ///< its talent, if any; attribute 0 is one that `name` and `des` tell
  std::string name;
  std::string des;  ///< key of SpellLocalizationTemplate
};
