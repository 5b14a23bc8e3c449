#pragma once

#include "data/template.h"

/// Monsters, helpers and figures of the home. An id that has a row here is no hero.
struct CreatureTemplate {
  int entry;
  std::string name;  ///< "title·name"
  int quality;
  std::string cehuayong;
  int job, combatPropId;
  double height;  ///< of what floats above it
  std::string creaturePath;
  Id avatarEntry;
  double avatarSize;
  std::string description;
  Id leftWeaponAvatarEntry, rightWeaponAvatarEntry;
  int rushaction;  ///< 1: it has an entrance of its own
  int hpShowType;  ///< 0 no bars, 1 bars over it, 2 the boss bar
  double creatureCollide;
};
