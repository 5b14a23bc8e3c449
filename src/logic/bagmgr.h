// The bag: all items that stack. Gold and diamonds are kept with the player, equipment, gems, mechs and runes
// in bags of their own.
#pragma once

#include <algorithm>
#include <functional>
#include <map>
#include <set>

#include "data/datadef.h"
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

  // The home tells of items that can be used, until the player has looked at them.

  bool clickItemPoint = true;   ///< the items of this session have not been seen yet
  bool addItemUseItem = false;  ///< a usable one has come since

  /// What a tab of the bag shows, in no special order. With the items come the gems that are not set.
  Items GetItemsByBagType(Bag_Type::Type tab) const;

  /// What feeds wings, but for what unlocks a wing that the player doesn't own yet, and for `chosen`.
  Items GetWingMaterial(const std::set<Id>& chosen = {}) const;
  /// There is some that is not chosen, whatever else it is good for.
  bool CheckHasWingMaterial(const std::set<Id>& chosen = {}) const;
  /// At most four of them, none of which any wing is unlocked with.
  Items GetWingMaterialWithoutFragment() const;

  /// What equipment is advanced with, besides other equipment.
  Items GetEquipAdvanceProp() const;
  bool HasEquipAdvanceProp() const { return !GetEquipAdvanceProp().empty(); }

 private:
  void Set(const CItem& item);
  /// The items held whose row fits.
  Items Select(const std::function<bool(const ItemTemplate&)>& fits) const;

  std::map<Id, std::int64_t> amounts;  // by entry
};

extern CBagMgr g_bagMgr;
