#include "ui/equip/equipattdetail.h"

#include "logic/teamequipbag.h"

namespace {

using namespace PropertyType;

enum Section { Base, Battle, Percent };
const std::vector<int> kShown[] = {
    {Strength, Intelligence, Stamina, Physique},
    {HP, Speed, PhysicAttack, Hit, MagicAttack, Dodge, Defence, Block, Crit, Resist, PhysicAttPercentUp,
     PhysicAttPercentDown, MagicAttPercentUp, MagicAttPercentDown},
    {SecretAttPercentUp, ElementAttPercentUp, NormalAttPercentUp, EnergyAttPercentUp, HpPercentUp,
     ExpPercentUp, GoldPercentUp}};

}  // namespace

void CEquipAttDetail::Draw() {
  const Property all = g_TeamEquipBag.GetWornProperty();
  for (int section : {Base, Battle, Percent}) {
    int line = 1;  // below the title
    for (int type : kShown[section]) {
      Ref label = m_wnd[section][line++];
      if (section == Percent) label->text = Property::GetPropertyName(type) + "：";
      label["Value"]->text = all.GetValue(type) ? all.GetValueText(type) : "0";
    }
  }
}
