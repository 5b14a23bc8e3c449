#pragma once

#include "data/property.h"
#include "data/template.h"

/// A bonus for the enhancement that all slots have reached.
struct TeamEquipEnResonanceTemplate {
  int lv;
  PropertyPairs property;
};
