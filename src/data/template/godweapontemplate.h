#pragma once

#include "data/template.h"

/// Looks of weapons. A look id is a row and, as its last digit, a variant: see Template::GetWeaponAvatar.
struct GodWeaponTemplate {
  int warrior;
  std::string name;
  int twoHandsUser;
  std::string desc;
  std::map<int, std::vector<Id>> avatar;           ///< by variant; the first model is the one that is shown
  std::vector<std::string> effect;                 ///< paths, "" for none
  float guiPositionX, guiPositionY, guiPositionZ;  ///< of the weapon in its preview
  float guiScaleX, guiScaleY, guiScaleZ;           ///< of the preview's camera: a position, not a scale
  float guiRotateX, guiRotateY, guiRotateZ;
};
