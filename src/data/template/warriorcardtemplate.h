#pragma once

#include "data/property.h"
#include "data/template.h"

/// The heroes. The first four digits of `entry` name the character, the fifth is the card's quality. Rows 1
/// and 2 are the main character, by profession.
struct WarriorCardTemplate {
  int entry;
  std::string name;  ///< "title·name"
  int sex;           ///< 0 male, 1 female
  int attrType;      ///< attack kind 1 to 4: secret, element, normal, energy
  int career;
  int protagonist;
  int quality;
  Id avatarID, avatarWaken;  ///< models, before and after awakening
  std::string avatar;        ///< both, joined by ","
  int fashion;
  std::string warriorPath, warriorPathWaken;
  int weapon, weapon2, weaponWaken, weaponWaken2;  ///< looks in GodWeaponTemplate, 0 for none
  int actionValue;
  int godEffects;  ///< the god weapon's effect shows on no weapon, the first, or both
  std::string jobName;
  std::string jobIcon;   ///< key of UITextureTemplate
  std::string cardIcon;  ///< sprite
  int sound1, soundtime1, sound2, soundtime2;
  std::string desc, remark;
  int attack_type;  ///< 0 fights with the physical attack, 1 with the magic one
  int amend;
  int classify;  ///< faction 1 to 3, 0 for the main character
  PropertyPairs attr;
  std::vector<std::pair<std::string, int>> effects;  ///< bone and effect
};
