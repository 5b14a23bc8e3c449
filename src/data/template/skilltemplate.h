#pragma once

#include "data/template.h"

/// Skills as the windows tell them; how they look in a fight is in BattlePerformanceTemplate. The rows of an
/// owner stand together, skill 1 first.
struct SkillTemplate {
  int entry;
  std::string Name;
  int warriorid;  ///< the owner: a card, or 1 and 2 for the main character
  int SkillID;
  int type;  ///< the skill's number within its owner
  int AddGas, SubGas, CD, MysteryCost;
  Id factoryID;
  int warriorIDs;
  std::string name, desc;  ///< keys of SpellLocalizationTemplate
  int descType;            ///< position in the text "SkillTypeText"; 0: not listed among a hero's skills
  std::string iconPath;
};
