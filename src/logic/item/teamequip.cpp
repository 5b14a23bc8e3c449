#include "logic/item/teamequip.h"

#include "data/gamemessage.h"
#include "data/template/teamequipadvancetemplate.h"
#include "data/template/teamequipenhancetemplate.h"
#include "logic/hero.h"

namespace {

Property OwnProperty(const CTeamEquip& piece) {
  PropertyPairs all = piece.attachattr;
  all.push_back(piece.baseattr);
  return Property(all);
}

}  // namespace

double CTeamEquip::GetBasePower() const { return OwnProperty(*this).GetPower(); }

Property CTeamEquip::GetProperty() const {
  Property property = OwnProperty(*this);
  const int slot = GetPos();
  const int enhance = g_Hero.GetEquipEnhanceLv(slot), advance = IsEquiped() ? g_Hero.GetAdvanceLv(slot) : 0;
  if (auto* row = FindBy<&TeamEquipEnhanceTemplate::pos, &TeamEquipEnhanceTemplate::enhancelv>(slot, enhance))
    property += Property(row->attr);
  if (auto* row = FindBy<&TeamEquipAdvanceTemplate::pos, &TeamEquipAdvanceTemplate::lv>(slot, advance))
    property += Property(row->attr);
  return property;
}

std::string CTeamEquip::GetFirstDesc() const { return GameMessage("TeamEquip_TipsFirst", GetProperty().GetPower()); }
