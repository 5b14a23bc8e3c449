#pragma once

#include "data/template.h"

/// The main character's professions, in the order in which the role window offers them.
struct CreateHeroTemplate {
  int entry;
  std::string name;
  std::string desc;
  std::string difficul;      ///< how hard it is to play, in a word
  std::vector<int> ability;  ///< four ratings
  Id avatarId;
  std::vector<int> effectId;  ///< at the model's hip, left and right hand
  int soundId;
  Id weaponId;  ///< avatar of the weapon in its hand
};
