#include "logic/item/teamequip.h"

#include "data/gamemessage.h"

Property CTeamEquip::GetProperty() const {
  PropertyPairs all = attachattr;
  all.push_back(baseattr);
  return Property(all);
}

std::string CTeamEquip::GetFirstDesc() const { return GameMessage("TeamEquip_TipsFirst", GetProperty().GetPower()); }
