#pragma once

#include "data/template.h"
#include "logic/property.h"

/// A bonus for the awakening that all slots have reached.
struct TeamEquipAwakeResonanceTemplate {
  int lv;
  PropertyPairs property;
};
