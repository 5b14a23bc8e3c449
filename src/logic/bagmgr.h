// The bag: all items that stack. Gold and diamonds are kept with the player, equipment, gems, mechs and runes in
// bags of their own.
#pragma once

#include <algorithm>
#include <map>

#include "logic/item/item.h"
#include "logic/session.h"

class CBagMgr {
 public:
  /// The whole bag.
  void InitBag(const std::vector<CItem>& all);
  /// Items that have changed, with their new amounts.
  void UpdateBag(const std::vector<CItem>& changed);

  std::int64_t GetItemCount(Id entry) const;
  /// There are as many as something asks for.
  bool Has(const Item& needed) const { return GetItemCount(needed.id) >= needed.count; }
  bool HasAll(const Items& needed) const {
    return std::ranges::all_of(needed, [this](const Item& item) { return Has(item); });
  }
  /// Some item can be used.
  bool IsItemsHasCanUse() const;
  /// What feeds wings: at most four items, none of which wings are unlocked with.
  std::vector<CItem> GetWingMaterialWithoutFragment() const;

 private:
  void Set(const CItem& item);

  std::map<Id, CItem> items;  // by entry
};

extern CBagMgr g_bagMgr;
