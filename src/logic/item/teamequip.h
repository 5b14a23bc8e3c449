// A piece of the main character's equipment. What a slot has gained belongs to the slot: g_Hero and
// g_TeamGemBag know it.
#pragma once

#include <optional>

#include "data/property.h"
#include "data/template/equiptemplate.h"

struct CTeamEquip {
  Id id;
  Id type;                          ///< its entry in EquipTemplate
  int iswear;                       ///< 1: worn in its slot
  std::pair<int, double> baseattr;  ///< (type, value)
  PropertyPairs attachattr;
  std::optional<int> enhance;  ///< shown in place of the slot's level

  const EquipTemplate* GetTemplate() const { return Find<EquipTemplate>(type); }
  int GetPos() const { return GetTemplate() ? GetTemplate()->pos : 0; }  ///< its slot, 0 for an unknown entry
  int GetLevel() const { return GetTemplate() ? GetTemplate()->lv : 0; }
  int GetQuality() const { return GetTemplate() ? GetTemplate()->quality : 0; }
  bool IsEquiped() const { return iswear == 1; }
  int GetEnhanceLv() const;  ///< 0 unless it is worn
  int GetAdvanceLv() const;  ///< the same

  /// With what its slot adds. The slot's advancement counts for a worn piece only.
  Property GetProperty() const;
  /// Its fight power without what a slot adds: by this pieces are compared.
  double GetBasePower() const;

  bool CanEquip() const;
  /// Than the piece in its slot, whether it can be worn or not.
  bool IsStronger() const;
  /// It could be worn, and is stronger than the piece in its slot.
  bool IsBetter() const;

  // Texts.

  std::string GetFirstDesc() const;          ///< its fight power
  std::string GetBasePropertyDes() const;    ///< what it always adds
  std::string GetAppendOriginalDes() const;  ///< a line for each attribute that it has besides
  std::string GetGemPropertyDesc() const;    ///< a line for each gem in its slot
};
