/*
 * Holds the amount of each stacking item and answers what the bag can offer for a purpose. The
 * server's lists go through Set, which keeps only amounts above 0. The lists by purpose come from
 * Select, which joins the amounts with the item table and asks a condition about each row. Two
 * flags, together with a check that something usable is still held, decide whether the player is
 * prompted.
 */
#include "logic/bagmgr.h"

#include <algorithm>

#include "data/constanttemplate.h"
#include "data/datadef.h"
#include "lib/lookup.h"
#include "logic/functionopen.h"
#include "logic/promptmgr.h"
#include "logic/teamequipbag.h"
#include "logic/teamgembag.h"
#include "logic/wingmgr.h"

CBagMgr g_bagMgr;
CLEARED_AT_LOGIN(g_bagMgr);

namespace {

/// Asks the player to look at his bag, until he has done so.
bool HasNewsToUse() {
  // The flags alone are not enough: once the last usable item is gone, the prompt ends even if
  // nobody has looked.
  return g_bagMgr.IsItemsHasCanUse() && (g_bagMgr.clickItemPoint || g_bagMgr.addItemUseItem);
}

const Prompt kPrompts[] = {
    {"ItemUse", HasNewsToUse},
    {"BagUse",
     [] {
       // While the function is locked, neither a full equipment bag nor new items prompt here;
       // "ItemUse" doesn't depend on that lock.
       return IsFunctionOpened(ConstantTemplate.SmeltOpenLv) && (g_TeamEquipBag.IsFull() || HasNewsToUse());
     }},
};

bool IsCanUse(const ItemTemplate& item) {
  return item.bagType == Bag_Type::Item &&
         (item.useType == UseItemType::UseToFixReward || item.useType == UseItemType::UseToChoose);
}

bool IsWingMaterial(const ItemTemplate& item) {
  constexpr int kWingMaterial = 9;
  return item.mainType == kWingMaterial;
}

}  // namespace

void CBagMgr::InitBag(const std::vector<CItem>& all) {
  amounts.clear();
  for (const CItem& item : all) Set(item);
}

void CBagMgr::UpdateBag(const std::vector<CItem>& changed) {
  for (const CItem& item : changed) {
    // Has to be compared before Set overwrites the old amount. Going from 3 to 5 counts as news,
    // going from 5 to 3 doesn't.
    const bool grows = item.amount > GetItemCount(item.type);
    Set(item);
    const ItemTemplate* row = Find<ItemTemplate>(item.type);
    if (grows && row && IsCanUse(*row)) addItemUseItem = true;
  }
}

void CBagMgr::Set(const CItem& item) {
  // An amount of 0 removes the entry, so Select never lists an item that is used up, and
  // GetItemCount still gives 0 for it.
  if (item.amount > 0) amounts[item.type] = item.amount;
  else amounts.erase(item.type);
}

Items CBagMgr::Select(const std::function<bool(const ItemTemplate&)>& fits) const {
  Items selected;
  // Entries without a row in the item table are left out, though GetItemCount still counts them.
  // The result is sorted by entry, as the map is.
  for (auto [entry, amount] : amounts)
    if (auto* row = Find<ItemTemplate>(entry); row && fits(*row)) selected.push_back({entry, amount, 0});
  return selected;
}

std::int64_t CBagMgr::GetItemCount(Id entry) const { return ValueAt(amounts, entry); }

bool CBagMgr::IsItemsHasCanUse() const { return !Select(IsCanUse).empty(); }

Items CBagMgr::GetItemsByBagType(Bag_Type::Type tab) const {
  Items items = Select([tab](const ItemTemplate& item) { return item.bagType == tab; });
  // The gems are added only here, so IsItemsHasCanUse doesn't see them.
  if (tab == Bag_Type::Item) std::ranges::copy(g_TeamGemBag.GetShowBagItems(), std::back_inserter(items));
  return items;
}

Items CBagMgr::GetWingMaterial(const std::set<Id>& chosen) const {
  // The set of unlocking items is fetched once, when the condition is made, and not again for each
  // item.
  return Select([&, unlocks = g_WingMgr.GetLockWingMaterial()](const ItemTemplate& item) {
    return IsWingMaterial(item) && !unlocks.contains(item.entry) && !chosen.contains(item.entry);
  });
}

bool CBagMgr::CheckHasWingMaterial(const std::set<Id>& chosen) const {
  // Items that unlock a wing count here, unlike in GetWingMaterial, so this can be true while that
  // list is empty.
  return !Select([&](const ItemTemplate& item) {
            return IsWingMaterial(item) && !chosen.contains(item.entry);
          }).empty();
}

Items CBagMgr::GetWingMaterialWithoutFragment() const {
  constexpr std::size_t kMost = 4;
  Items materials = Select([unlocks = CWingMgr::GetAllWingMaterial()](const ItemTemplate& item) {
    return IsWingMaterial(item) && !unlocks.contains(item.entry);
  });
  // Keeps those with the lowest entries. The minimum matters: resizing two materials to 4 would
  // append two blank items.
  materials.resize(std::min(materials.size(), kMost));
  return materials;
}

Items CBagMgr::GetEquipAdvanceProp() const {
  return Select([](const ItemTemplate& item) { return ConstantTemplate.IsEquipAdvanceProp(item.entry); });
}
