#include "logic/item/teamequip.h"

#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "data/template/teamequipadvancetemplate.h"
#include "data/template/teamequipenhancetemplate.h"
#include "lib/format.h"
#include "logic/hero.h"
#include "logic/teamequipbag.h"
#include "logic/teamgembag.h"

namespace {

Property OwnProperty(const CTeamEquip& piece) {
  PropertyPairs all = piece.attachattr;
  all.push_back(piece.baseattr);
  return Property(all);
}

std::string Lines(const PropertyPairs& pairs) {
  std::string text;
  for (auto [type, value] : pairs) text += Format("%s+%d\n", Property::GetPropertyName(type), value);
  return text;
}

}  // namespace

int CTeamEquip::GetEnhanceLv() const {
  return enhance ? *enhance : IsEquiped() ? g_Hero.GetEquipEnhanceLv(GetPos()) : 0;
}

int CTeamEquip::GetAdvanceLv() const { return IsEquiped() ? g_Hero.GetAdvanceLv(GetPos()) : 0; }

Property CTeamEquip::GetProperty() const {
  Property property = OwnProperty(*this) + Property(g_TeamGemBag.GetGemProperty(GetPos()));
  const int slot = GetPos(), enhancement = g_Hero.GetEquipEnhanceLv(slot);
  if (auto* row =
          FindBy<&TeamEquipEnhanceTemplate::pos, &TeamEquipEnhanceTemplate::enhancelv>(slot, enhancement))
    property += Property(row->attr);
  if (auto* row = FindBy<&TeamEquipAdvanceTemplate::pos, &TeamEquipAdvanceTemplate::lv>(slot, GetAdvanceLv()))
    property += Property(row->attr);
  return property;
}

double CTeamEquip::GetBasePower() const { return OwnProperty(*this).GetPower(); }

bool CTeamEquip::CanEquip() const {
  return GetTemplate() && GetLevel() <= g_Hero.GetLevel() + ConstantTemplate.CAN_EQUIP_LV_ADD;
}

bool CTeamEquip::IsStronger() const {
  const CTeamEquip* worn = g_TeamEquipBag.GetEquipItem(GetPos());
  return !worn || worn->GetBasePower() < GetBasePower();
}

bool CTeamEquip::IsBetter() const { return !IsEquiped() && CanEquip() && IsStronger(); }

std::string CTeamEquip::GetFirstDesc() const {
  return GameMessage("TeamEquip_TipsFirst", GetProperty().GetPower());
}
std::string CTeamEquip::GetBasePropertyDes() const { return Property({baseattr}).GetTitleString(); }
std::string CTeamEquip::GetAppendOriginalDes() const { return Lines(attachattr); }
std::string CTeamEquip::GetGemPropertyDesc() const { return Lines(g_TeamGemBag.GetGemProperty(GetPos())); }
