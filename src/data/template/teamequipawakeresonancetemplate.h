#pragma once

#include "data/property.h"
#include "data/template.h"

/// A bonus for the awakening that all slots have reached.
struct TeamEquipAwakeResonanceTemplate {
  int lv;
  PropertyPairs property;
};
