/*
 * Sends what the player does with his items and spreads the replies: contents go to g_bagMgr,
 * rewards to panels or RewardKeeper, sizes to g_TeamEquipBag or g_WarriorBag. Sizes come in two
 * ways. BAGCAPACITYDATA tells a level for each bag, which a table turns into places; BAGCAPACITY
 * tells only the bag, and OnEnlarged works out the new size from the present one.
 */
#include "network/msgbag.h"

#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "data/itemtables.h"
#include "data/template/bagsizediamondtemplate.h"
#include "host/panels.h"
#include "logic/bagmgr.h"
#include "logic/hero.h"
#include "logic/rewards.h"
#include "logic/teamequipbag.h"
#include "logic/warriorbag.h"
#include "ui/club/panelclubgift.h"
#include "ui/tips/panelrewardtips.h"

namespace {

void SetSize(std::int64_t bag, int places) {
  if (places <= 0) return;
  if (bag == BagSizeType::EquipBag) g_TeamEquipBag.SetMaxSize(places);
  if (bag == BagSizeType::WarriorBag) g_WarriorBag.SetBagMaxSize(places);
}

void SetCapacities(Json bags) {
  bags.ForEach([](std::string_view, Json info) {
    const auto bag = info["type"].As<BagSizeType::Type>();
    SetSize(bag, Template::GetBagSizeByLevelAndType(bag, info["level"].As<int>()));
  });
}

void OnEnlarged(BagSizeType::Type bag) {
  const int size = bag == BagSizeType::EquipBag ? g_TeamEquipBag.GetMaxSize() : g_WarriorBag.GetBagMaxSize();
  // The step is found from the size held locally, so that must be right beforehand: if it is 50
  // and the next row says 60, the bag gets 60. Without a next row the size stays.
  if (auto* next = Template::GetNextBagDataBySize(bag, size)) SetSize(bag, next->size);
  UIUtility::HidePanel("CommonTipsPanel");  // the question whether to pay for it
  Tell("DilatationSucess");
}

/// What was in a club's gifts, box by box. His balances come later.
void OnClubGifts(const std::vector<Items>& boxes) {
  Items all;
  for (const Items& box : boxes) all.insert(all.end(), box.begin(), box.end());
  // Adds up over all boxes: two boxes with 100 gold each raise the balance by 200. Other items are
  // only shown.
  for (const Item& item : all) {
    if (item.id == ShopMoneyType::Gold) g_Hero.gold += item.count;
    if (item.id == ShopMoneyType::Diamond) g_Hero.diamond += item.count;
  }
  if (g_PanelClubGift) g_PanelClubGift.Fly(all);
}

}  // namespace

Request& CMsgBag::UseItem(Id item, int count) { return Ask(USEITEM, "type", item, "count", count); }

Request& CMsgBag::UseItemWithChoose(Id item, Id reward, int count) {
  return Ask(USEITEM, "type", item, "choose", reward, "count", count);
}

Request& CMsgBag::SellItem(Id item, int count) { return Ask(ACTION_ITEM_SELL, "type", item, "num", count); }

Request& CMsgBag::ShopSellItem(const Items& items) {
  std::vector<Id> types;
  std::vector<std::int64_t> counts;
  for (const Item& item : items) types.push_back(item.id), counts.push_back(item.count);
  // Both lists keep the order of the items, so that each count stands at the same place as its
  // type.
  return Ask(SHOPSELLFORGOD, "types", types, "nums", counts);
}

Request& CMsgBag::CompoundItem(Id item, int count) { return Ask(Compound, "Item", item, "nums", count); }

Request& CMsgBag::BagDilatation(BagSizeType::Type bag) { return Ask(BAGCAPACITY, "type", int(bag)); }

void CMsgBag::Process(const Json& reply) {
  std::vector<CItem> items;
  // Remembers whether the list could be read at all, so that BAGINFO does not start the bag anew
  // with an empty list that nobody sent.
  const bool told = Read(reply["ItemInfo"], items);
  const auto rewards = reply["Info"].As<Items>();
  switch (reply["Action"].Int()) {
    case BAGINFO:
      if (told) g_bagMgr.InitBag(items);
      break;
    case UPDATE: g_bagMgr.UpdateBag(items); break;
    case SHOWTIPSREWARD:
      // Keep may hold the rewards back; they are shown here only if it returns false.
      if (!RewardKeeper::Keep(rewards)) ShowMoreRewards(rewards);
      break;
    case SHOWLABELREWARD: g_PanelRewardTips.ShowItemReward(rewards); break;
    case SHOWLABELREWARDANOTHER: OnClubGifts(reply["GetItem"].As<std::vector<Items>>()); break;
    case SHOWTIPSREWARD_NEW: g_PanelRewardTips.ShowSinglePieces(rewards); break;
    case BAGCAPACITYDATA: SetCapacities(reply["Infos"]); break;
    case BAGCAPACITY: OnEnlarged(reply["type"].As<BagSizeType::Type>()); break;
  }
}
