#include "logic/teamequipbag.h"

#include "data/constanttemplate.h"
#include "host/scripthelp.h"
#include "logic/datapool.h"
#include "logic/functionopen.h"
#include "logic/hero.h"
#include "logic/wingmgr.h"
#include "ui/prompt/promptmgr.h"

namespace {

const Prompt kPrompts[] = {
    {PromptType::Smelt, [] { return IsFunctionOpened(ConstantTemplate.SmeltOpenLv) && g_TeamEquipBag.IsFull(); }},
};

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
