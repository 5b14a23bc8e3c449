#pragma once

#include "data/property.h"
#include "data/template.h"

/// Refining a mech. The rows of a mech are its levels from 0 on.
struct TreasurerefineTemplate {
  int id;
  int cimelia;  ///< the mech
  int baslv;
  int level;           ///< strengthening that it takes
  PropertyPairs attr;  ///< thousandths on top of what strengthening gives in the same place
  int glod;
  Items item;          ///< a mech among them stands for copies of it
  Items recycleitems;  ///< what recycling it at this level gives back, besides what strengthening took
};
