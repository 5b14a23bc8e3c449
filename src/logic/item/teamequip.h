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
  int GetPos() const { return GetTemplate() ? GetTemplate()->pos : 0; }  ///< its slot, 0 for an unknown entry
  int GetQuality() const { return GetTemplate() ? GetTemplate()->quality : 0; }
  bool IsEquiped() const { return iswear == 1; }
  /// With what its slot adds. The slot's advancement counts for a worn piece only.
  Property GetProperty() const;
  std::string GetFirstDesc() const;  ///< its fight power
  /// Its fight power without what a slot adds: by this pieces are compared.
  double GetBasePower() const;
};
