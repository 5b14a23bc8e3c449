// A piece of the main character's equipment.
#pragma once

#include "data/template/equiptemplate.h"
#include "logic/property.h"

struct CTeamEquip {
  Id id;
  Id type;     ///< its entry in EquipTemplate
  int iswear;  ///< 1: worn in its slot
  std::pair<int, double> baseattr;  ///< (type, value)
  PropertyPairs attachattr;

  const EquipTemplate* GetTemplate() const { return Find<EquipTemplate>(type); }
  bool IsEquiped() const { return iswear == 1; }
  Property GetProperty() const;
  std::string GetFirstDesc() const;  ///< its fight power
};
