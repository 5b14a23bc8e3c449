#include "logic/bagmgr.h"

#include <algorithm>

#include "data/constanttemplate.h"
#include "data/datadef.h"
#include "data/template/wingtemplate.h"
#include "logic/datapool.h"
#include "logic/functionopen.h"
#include "logic/teamequipbag.h"
#include "ui/prompt/promptmgr.h"

CBagMgr g_bagMgr;
CLEARED_AT_LOGIN(g_bagMgr);

namespace {

/// Asks the player to look at his bag, until he has done so.
bool HasNewsToUse() { return g_bagMgr.IsItemsHasCanUse() && (g_DataPool.clickItemPoint || g_DataPool.addItemUseItem); }

const Prompt kPrompts[] = {
    {PromptType::ItemUse, HasNewsToUse},
    {PromptType::BagUse, [] {
       return IsFunctionOpened(ConstantTemplate.SmeltOpenLv) && (g_TeamEquipBag.IsFull() || HasNewsToUse());
     }},
};

bool IsCanUse(const CItem& item) {
  auto* row = Find<ItemTemplate>(item.type);
  return row && row->bagType == Bag_Type::Item &&
         (row->useType == UseItemType::UseToFixReward || row->useType == UseItemType::UseToChoose);
}

}  // namespace

void CBagMgr::InitBag(const std::vector<CItem>& all) {
  items.clear();
  for (const CItem& item : all) Set(item);
}

void CBagMgr::UpdateBag(const std::vector<CItem>& changed) {
  for (const CItem& item : changed) {
    const bool grows = item.amount > GetItemCount(item.type);
    Set(item);
    if (!grows || g_DataPool.addItemUseItem || !IsCanUse(item)) continue;
    g_DataPool.addItemUseItem = true;
    PromptMgr::FreshPrompt("HousePanel", {PromptType::BagUse});
    PromptMgr::FreshAllPrompt("BagPanel");
  }
}

void CBagMgr::Set(const CItem& item) {
  if (item.amount > 0) items.insert_or_assign(item.type, item);
  else items.erase(item.type);
}

std::int64_t CBagMgr::GetItemCount(Id entry) const {
  auto item = items.find(entry);
  return item == items.end() ? 0 : item->second.amount;
}

bool CBagMgr::IsItemsHasCanUse() const {
  return std::ranges::any_of(items, [](const auto& item) { return IsCanUse(item.second); });
}

std::vector<CItem> CBagMgr::GetWingMaterialWithoutFragment() const {
  constexpr int kWingMaterial = 9;
  constexpr std::size_t kMost = 4;
  auto unlocks = [](Id item) {
    return std::ranges::any_of(FindAll<&WingTemplate::star>(1), [item](auto* wing) { return wing->Item.id == item; });
  };
  std::vector<CItem> materials;
  for (const auto& [entry, item] : items) {
    auto* row = Find<ItemTemplate>(entry);
    if (row && row->mainType == kWingMaterial && !unlocks(entry) && materials.size() < kMost) materials.push_back(item);
  }
  return materials;
}
