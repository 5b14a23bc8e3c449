#pragma once

#include "data/template.h"

/// The main character, by his profession. An avatar's record also has his head and his half-length picture.
struct PlayerTemplate {
  int entry;         ///< profession; also the `icon` of any player
  int playerId;      ///< whose lines he says
  int avatarId;      ///< his body, while he wears no fashion
  int weaponId;      ///< his weapon, in the same case
  int warriorEntry;  ///< card of his battle unit
  int motorAvatarId;
};
