#pragma once

#include "data/property.h"
#include "data/template.h"

/// What the second team gives the first, by its fight power; lowest tier first.
struct reinfheropowertemplate {
  int type;
  int fight;
  PropertyPairs attr;
};
