#pragma once

#include "data/template.h"
#include "logic/property.h"

/// What the second team gives the first, by its fight power; lowest tier first.
struct reinfheropowertemplate {
  int type;
  int fight;
  PropertyPairs attr;
};
