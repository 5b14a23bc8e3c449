#pragma once

#include "data/template.h"
#include "logic/property.h"

/// A bonus for the enhancement that all slots have reached.
struct TeamEquipEnResonanceTemplate {
  int lv;
  PropertyPairs property;
};
