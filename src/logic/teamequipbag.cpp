#include "logic/teamequipbag.h"

#include <algorithm>

#include "data/constanttemplate.h"
#include "data/datadef.h"
#include "data/template/teamequipadvancetemplate.h"
#include "data/template/teamequipenhancetemplate.h"
#include "host/scripthelp.h"
#include "logic/bagmgr.h"
#include "logic/datapool.h"
#include "logic/functionopen.h"
#include "logic/hero.h"
#include "logic/wingmgr.h"
#include "ui/prompt/promptmgr.h"

CTeamEquipBag g_TeamEquipBag;
CLEARED_AT_LOGIN(g_TeamEquipBag);

namespace {

const Prompt kPrompts[] = {
    {PromptType::Smelt, [] { return IsFunctionOpened(ConstantTemplate.SmeltOpenLv) && g_TeamEquipBag.IsFull(); }},
    {PromptType::OneKeyEquip, [] { return g_TeamEquipBag.IsBetterInBag(); }},
    {PromptType::OneKeyEnhance, [] {
       return IsFunctionOpened(ConstantTemplate.OneKeyEnhanceLv) && g_TeamEquipBag.GetEquipAutoEnhanceLv() > 0 &&
              g_Hero.IsEnoughGold(g_TeamEquipBag.GetAutoEnhanceGold());
     }},
    {PromptType::EquipEnhance, [] { return g_TeamEquipBag.IsEquipEnhance(); }},
    {PromptType::EquipAdvance, [] { return g_TeamEquipBag.IsEquipAdvance(); }},
};

/// The next level of a slot; nullptr when it is at its highest, or at the highest for the player's level.
const TeamEquipEnhanceTemplate* NextEnhancement(int slot) {
  const int level = g_Hero.GetEquipEnhanceLv(slot);
  if (level >= g_Hero.GetEnhanceLimit()) return nullptr;
  return FindBy<&TeamEquipEnhanceTemplate::pos, &TeamEquipEnhanceTemplate::enhancelv>(slot, 1LL + level);
}

}  // namespace

void CTeamEquipBag::InitBag(const std::vector<CTeamEquip>& all) {
  m_teamEquip.clear();
  m_bagItem.clear();
  for (const CTeamEquip& piece : all) UpdateBag(piece);
}

void CTeamEquipBag::UpdateBag(const CTeamEquip& piece) {
  if (piece.id <= 0) return logerror("a piece of equipment without an id");
  m_bagItem.erase(piece.id);
  std::erase_if(m_teamEquip, [&](const auto& worn) { return worn.second.id == piece.id; });
  if (piece.IsEquiped()) m_teamEquip[piece.GetPos()] = piece;
  else m_bagItem[piece.id] = piece;
  Rebuild();
}

void CTeamEquipBag::MultUpdateBag(const std::vector<Id>& off, const std::vector<Id>& on) {
  auto update = [this](CTeamEquip piece, int worn) {
    piece.iswear = worn;
    UpdateBag(piece);
  };
  for (const auto& [slot, piece] : std::map(m_teamEquip))
    if (std::ranges::find(off, piece.id) != off.end()) update(piece, 0);
  for (Id id : on)
    if (auto piece = m_bagItem.find(id); piece != m_bagItem.end()) update(piece->second, 1);
}

void CTeamEquipBag::Delete(const std::vector<Id>& pieces) {
  for (Id id : pieces) m_bagItem.erase(id);
}

const CTeamEquip* CTeamEquipBag::GetEquipItem(int slot) const {
  auto piece = m_teamEquip.find(slot);
  return piece == m_teamEquip.end() ? nullptr : &piece->second;
}

std::int64_t CTeamEquipBag::GetEquipItemCount(Id entry) const {
  return std::ranges::count_if(m_bagItem, [entry](const auto& piece) { return piece.second.type == entry; });
}

bool CTeamEquipBag::IsBetterInBag() const {
  return std::ranges::any_of(m_bagItem, [this](const auto& entry) {
    const CTeamEquip& piece = entry.second;
    const EquipTemplate* row = piece.GetTemplate();
    if (!row || row->lv > g_Hero.GetLevel() + ConstantTemplate.CAN_EQUIP_LV_ADD) return false;
    const CTeamEquip* worn = GetEquipItem(row->pos);
    return !worn || worn->GetBasePower() < piece.GetBasePower();
  });
}

bool CTeamEquipBag::IsEquipEnhance() const {
  return std::ranges::any_of(m_teamEquip, [](const auto& worn) {
    auto* next = NextEnhancement(worn.first);
    return next && g_Hero.IsEnoughGold(next->needgold) &&
           g_bagMgr.HasAll({{next->needitem1, next->neednum1}, {next->needitem2, next->neednum2},
                            {next->needitem3, next->neednum3}});
  });
}

bool CTeamEquipBag::IsEquipAdvance() const {
  auto isLegend = [](const auto& piece) { return piece.second.GetQuality() == EquipQuality::Legend; };
  auto isOwned = [](Id item) { return g_bagMgr.GetItemCount(item) > 0; };
  auto canRise = [](const auto& worn) {
    const std::int64_t next = 1LL + g_Hero.GetAdvanceLv(worn.first);
    return FindBy<&TeamEquipAdvanceTemplate::pos, &TeamEquipAdvanceTemplate::lv>(worn.first, next) != nullptr;
  };
  return IsFunctionOpened(ConstantTemplate.EquipAdvancedOpenLv) && std::ranges::any_of(m_teamEquip, canRise) &&
         (std::ranges::any_of(m_bagItem, isLegend) || std::ranges::any_of(ConstantTemplate.EquipAdvanceProp, isOwned));
}

int CTeamEquipBag::GetEquipAutoEnhanceLv() const {
  int target = 0;
  for (const auto& [slot, piece] : m_teamEquip) {
    if (!NextEnhancement(slot)) continue;
    const int tens = g_Hero.GetEquipEnhanceLv(slot) / 10;
    const int next = static_cast<int>(std::min(tens * 10LL + 10, 0LL + g_Hero.GetEnhanceLimit()));
    target = target ? std::min(target, next) : next;
  }
  return target;
}

std::int64_t CTeamEquipBag::GetAutoEnhanceGold() const {
  const int target = GetEquipAutoEnhanceLv();
  std::int64_t gold = 0;
  for (const auto& [slot, piece] : m_teamEquip)
    for (auto* step : FindAll<&TeamEquipEnhanceTemplate::pos>(slot))
      if (step->enhancelv > g_Hero.GetEquipEnhanceLv(slot) && step->enhancelv <= target) gold += step->needgold;
  return gold;
}

Property CTeamEquipBag::GetHeroProperty() const {
  Property all = g_DataPool.GetProperOfFxisoule() + g_DataPool.GetManualProperty() + g_WingMgr.GetWingProperty() +
                 g_Hero.GetAllDressProperty();
  for (const auto& [slot, piece] : m_teamEquip) all += piece.GetProperty();
  return all;
}

double CTeamEquipBag::GetHeroBattleTemp() const {
  if (!heroBattleTemp) heroBattleTemp = GetHeroProperty().GetPower();
  return *heroBattleTemp;
}
