#pragma once

#include "data/template.h"

/// The god weapon of a card. Cards without a row have none.
struct WarriorDeifyTemplate {
  int entry;
  int warriorid;
  std::string cehuayong;
  std::string name;
  int weaponAvatar;  ///< look in GodWeaponTemplate
  Items needitems;   ///< to activate it
  std::string icon;
};
