#pragma once

#include "data/property.h"
#include "data/template.h"

/// What the second team gives the first, by its fight power; lowest tier first.
struct reinfheropowertemplate {
  int type;
  int fight;
  PropertyPairs attr;
};

namespace Template {

/// The tier that a fight power reaches; nullptr for none.
inline const reinfheropowertemplate* GetReinfHeroPower(double power) {
  const reinfheropowertemplate* reached = nullptr;
  for (auto& tier : Rows<reinfheropowertemplate>())
    if (tier.fight <= power) reached = &tier;
  return reached;
}

}  // namespace Template
