#pragma once

#include "data/property.h"
#include "data/template.h"

/// The manual of heroes. The rows of a type are its positions from 1 on.
struct MercenaryManualTemplate {
  int entry;
  int type, pos;
  PropertyPairs attr;     ///< once it is activated
  PropertyPairs allattr;  ///< in the first row of a type: once all of the type are
};
