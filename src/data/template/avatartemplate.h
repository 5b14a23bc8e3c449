#pragma once

#include "data/template.h"
#include "lib/vector.h"

/// Models: heroes, the main character, creatures and weapons.
struct AvatarTemplate {
  Id entry;
  std::string avatarPath;
  std::string iconPath, halfIcon;                ///< its head and its upper half as pictures
  glm::vec3 guiAvatarPosition, guiAvatarRotate;  ///< how a window places it
  float guiAvatarScale;
};
