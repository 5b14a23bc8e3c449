// The main character's equipment. What it adds up to counts for every hero who fights.
#pragma once

#include <map>
#include <optional>

#include "logic/item/teamequip.h"
#include "logic/session.h"

class CTeamEquipBag {
 public:
  void InitBag(const std::vector<CTeamEquip>& all);
  /// A piece that is new, changed, put on or taken off.
  void UpdateBag(const CTeamEquip& piece);
  /// These pieces have been taken off and those put on.
  void MultUpdateBag(const std::vector<Id>& off, const std::vector<Id>& on);
  /// Pieces that are not worn have been used up.
  void Delete(const std::vector<Id>& pieces);

  /// The piece that is worn in a slot; nullptr for none.
  const CTeamEquip* GetEquipItem(int slot) const;

  std::int64_t GetEquipItemCount(Id entry) const;  ///< pieces of a kind that are not worn
  int GetSize() const { return static_cast<int>(m_bagItem.size()); }  ///< pieces that are not worn
  void SetMaxSize(int places) { m_bagSize = places; }
  bool IsFull() const { return GetSize() >= m_bagSize; }

  // What the player can do now.

  bool IsBetterInBag() const;  ///< a slot is empty or its piece is weaker than one that could be worn
  bool IsEquipEnhance() const;
  bool IsEquipAdvance() const;
  /// The level to which all worn pieces are enhanced at one go: the next ten of the lowest. 0 when none can be.
  int GetEquipAutoEnhanceLv() const;
  std::int64_t GetAutoEnhanceGold() const;

  /// What the main character gives every hero: by equipment, soul fixing, wings, dresses and the manual.
  Property GetHeroProperty() const;
  /// Its fight power, as it was last computed.
  double GetHeroBattleTemp() const;
  /// Something that counts has changed.
  void Rebuild() { heroBattleTemp.reset(); }

 private:
  std::map<int, CTeamEquip> m_teamEquip;  // worn, by slot
  std::map<Id, CTeamEquip> m_bagItem;     // all others
  int m_bagSize = 50;
  mutable std::optional<double> heroBattleTemp;
};

extern CTeamEquipBag g_TeamEquipBag;
