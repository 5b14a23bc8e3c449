#include "logic/item/item.h"

#include "data/constanttemplate.h"
#include "data/datadef.h"
#include "data/itemtables.h"
#include "data/uihelper.h"
#include "host/scripthelp.h"
#include "logic/bagmgr.h"
#include "logic/clubmgr.h"
#include "logic/hero.h"
#include "logic/teamequipbag.h"
#include "logic/teamgembag.h"
#include "logic/treasuremgr.h"

std::string CItem::GetColorNameDesc(Id entry) {
  const ItemTemplate* item = Template::GetItemTemplate(entry);
  if (!item) return logerror("物品不存在:" + std::to_string(entry)), "";
  bool isEquip = ConstantTemplate.IsTeamEquipID(entry);
  auto color = isEquip ? UIHelper::GetEquipColor : UIHelper::GetQualityColorEx;
  return color(item->quality) + item->name + "[-]";
}

const char* CItem::GetItemQualitySpriteName(const ItemTemplate& item) {
  if (item.mainType == ItemMainTypes::Soul) return UIHelper::GetSoulQualitySpriteName(item.quality);
  if (item.mainType == ItemMainTypes::Warrior) return UIHelper::GetQualityBorderSpriteName(item.quality);
  if (item.debris == 1) return UIHelper::GetFragmentQualitySpriteName(item.quality);
  return UIHelper::GetQualitySpriteName(item.quality);
}

std::int64_t CItem::GetItemCount(Id entry) {
  if (entry == ShopMoneyType::Gold) return g_Hero.gold;
  if (entry == ShopMoneyType::Diamond) return g_Hero.diamond;
  if (ConstantTemplate.IsTeamEquipID(entry)) return g_TeamEquipBag.GetEquipItemCount(entry);
  if (ConstantTemplate.IsGemID(entry)) return g_TeamGemBag.GetGemCountByType(entry);
  return g_bagMgr.GetItemCount(entry);
}

namespace {

std::string PointsText(const ItemTemplate& item) {
  using namespace PointTypes;
  switch (item.subType) {
    case TrainingPoint:  // an expedition's coin and a world stage's: shops know them by their entries
    case MaxPoint: return std::to_string(g_Hero.GetCurrency(item.entry));
    case JingPian: return std::to_string(g_Hero.jingPian);
    case WuXingPoint: return std::to_string(g_Hero.gasvalue);
    case ClubGiftExp: {
      constexpr Id kOfKeys = 26;
      return std::to_string(item.entry == kOfKeys ? g_ClubMgr.club.keyexp : g_ClubMgr.club.boxexp);
    }
    case Achievement: return std::to_string(g_Hero.mAchievementOfIntegral);
  }
  std::string points = g_Hero.GetPointCount(item.subType);
  return points.empty() ? "0" : points;
}

}  // namespace

std::string CItem::GetOwnedText(const ItemTemplate& item) {
  constexpr Id kStamina = 3, kVipExp = 14;
  if (item.entry == kStamina) return std::to_string(g_Hero.stamina);
  if (item.entry == kVipExp) return std::to_string(g_Hero.GetVipExp());
  if (item.mainType == ItemMainTypes::Point) return PointsText(item);
  if (item.mainType == ItemMainTypes::PlayerExp) return std::to_string(g_Hero.GetExp() - g_Hero.GetMaxExp());
  if (item.mainType == ItemMainTypes::Warrior)
    return std::to_string(g_Hero.GetSameWarriorCounts(item.subType));
  if (std::int64_t inBag = g_bagMgr.GetItemCount(item.entry)) return std::to_string(inBag);
  if (ConstantTemplate.IsHeroTreasureID(item.entry))
    return std::to_string(g_Treasure.GetEuqipCountUnLimit(item.entry));
  return std::to_string(GetItemCount(item.entry));
}
