#pragma once

#include "data/template.h"
#include "logic/property.h"

/// A bonus for the advancement that all slots have reached.
struct TeamEquipAdvanceResonanceTemplate {
  int lv;
  PropertyPairs property;
};
