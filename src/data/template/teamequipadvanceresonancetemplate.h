#pragma once

#include "data/property.h"
#include "data/template.h"

/// A bonus for the advancement that all slots have reached.
struct TeamEquipAdvanceResonanceTemplate {
  int lv;
  PropertyPairs property;
};
