// Holy equipment, which the game has given up: the server sends none and no window shows any, so that the bag
// stays empty.
#pragma once

#include <map>

#include "data/property.h"
#include "data/template/equiptemplate.h"
#include "logic/session.h"

struct CHolyEquip {
  Id id;
  Id type;     ///< its entry in EquipTemplate
  int iswear;  ///< 1: worn in its slot
  PropertyPairs appendAttr;

  const EquipTemplate* GetTemplate() const { return Find<EquipTemplate>(type); }
  Property GetProperty() const;
  /// How good an appended attribute is for a piece of that level, as an EquipQuality; 0 for an unknown one.
  /// They count from 1.
  int GetAppendAttrQuality(int position) const;
  /// A line for each of them, or for each that is still to be found out.
  std::string GetAppendAttrDescEx() const;
  std::string GetLevelDesc() const;
};

class CHolyBag {
 public:
  void InitBag(const std::vector<CHolyEquip>& all) { *this = {}, UpdateBag(all); }
  void UpdateBag(const std::vector<CHolyEquip>& changed);
  void Delete(const std::vector<Id>& pieces);

  const std::map<int, CHolyEquip>& GetAllEquipItem() const { return m_teamEquip; }  ///< worn, by slot
  const std::map<Id, CHolyEquip>& GetBagItems() const { return m_bagItem; }         ///< all others
  int GetAllEquipSuitItemNum(int suit) const;                                       ///< worn pieces of it
  bool IsFull() const;

  bool IsPrompt() const;       ///< a good piece waits
  bool IsAnyCanEquip() const;  ///< a piece could be put on, and is worth it

 private:
  std::map<int, CHolyEquip> m_teamEquip;
  std::map<Id, CHolyEquip> m_bagItem;
};

extern CHolyBag g_HolyBag;
