#pragma once

#include "data/property.h"
#include "data/template.h"

/// The wings, each with its stars from 1 on.
struct WingTemplate {
  int id;
  int Wingid;
  std::string Name;
  int star;
  ::Item Item;         ///< what it takes to get here: at star 1 to own the wings
  PropertyPairs attr;  ///< at this star, not on top of the one below
  std::string avatarPath;
  std::string png;
};
