#pragma once

#include "data/property.h"
#include "data/template.h"

/// Strengthening a mech. The rows of a mech are its levels from 0 on.
struct TreasurestrengTemplate {
  int id;
  int cimelia;  ///< the mech
  int baslv;
  PropertyPairs attr;
  int level;           ///< of the player
  int exp;             ///< counted from level 0
  Items recycleitems;  ///< what recycling it at this level gives back
};
