#pragma once

#include "data/property.h"
#include "data/template.h"

/// The four marks of a god weapon. Their order within a card is the position that requests and records use.
struct WarriorMarkDeifyTemplate {
  int entry;
  int warriorid;
  std::string cehuayong;
  int type;
  int enhanceLv;  ///< lowest level of the weapon
  Items needitems;
  PropertyPairs attr;  ///< attribute 0: `msg` tells what the mark does
  std::string name, icon, msg;
};
