#pragma once

#include "data/property.h"
#include "data/template.h"

/// Enhancing a rune. The rows of a rune are its levels from 1 on.
struct RuneEnhanceTemplate {
  int entry;
  int runeId;
  int lv;
  int gold;
  Items item;
  PropertyPairs attr;  ///< the whole bonus at this level
};
