// The bag: all items that stack. Gold and diamonds are kept with the player, equipment, gems, mechs and runes in
// bags of their own.
#pragma once

#include <map>

#include "logic/item/item.h"
#include "logic/session.h"

class CBagMgr {
 public:
  /// The whole bag.
  void InitBag(const std::vector<CItem>& all) {
    items.clear();
    UpdateBag(all);
  }
  /// Items that have changed, with their new amounts.
  void UpdateBag(const std::vector<CItem>& changed) {
    for (const CItem& item : changed) {
      if (item.amount > 0) items.insert_or_assign(item.type, item);
      else items.erase(item.type);
    }
  }

  std::int64_t GetItemCount(Id entry) const {
    auto item = items.find(entry);
    return item == items.end() ? 0 : item->second.amount;
  }

 private:
  std::map<Id, CItem> items;  // by entry
};

inline CBagMgr g_bagMgr;
CLEARED_AT_LOGIN(g_bagMgr);
