#pragma once

#include "data/property.h"
#include "data/template.h"

/// The level that all wings share.
struct WingLvTemplate {
  int id;
  std::string Name;
  int Lever;           ///< the level, from 1 on
  PropertyPairs Attr;  ///< at this level, not on top of the one below
  int Exp;             ///< that fills it
};
