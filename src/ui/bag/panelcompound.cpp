#include "ui/bag/panelcompound.h"

#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "logic/hero.h"
#include "logic/teamequipbag.h"
#include "network/msgbag.h"
#include "ui/cost.h"
#include "ui/itemcard.h"

namespace {

enum Control { Target, Name, Materials, Missing, Price };

Cost MaterialsOf(const CompoundRecord& record) {
  Cost cost;
  for (const Item& item : record.consume) cost.Items({item}).Else("ItemLess");
  return cost;
}

bool HasPlace(Id item) { return !ConstantTemplate.IsTeamEquipID(item) || !g_TeamEquipBag.IsFull(); }

}  // namespace

void CPanelCompound::OpenCompoundPanel(CompoundRecord record) {
  compTemplate = std::move(record);
  UIUtility::ShowPanel("CompoundPanel");
}

void CPanelCompound::OnOpen(Ref wnd) {
  const bool hasMaterials = MaterialsOf(compTemplate).IsMet();
  const char* color = g_Hero.IsEnoughGold(compTemplate.money) ? "[00ff00]" : "[ff0000]";
  ItemCard::SetData(wnd[Target], compTemplate.item, 1);
  wnd[Name]->text = compTemplate.name;
  Show(wnd[Materials], MaterialsOf(compTemplate), CostColors::RedGreen);
  wnd[Missing]->active = !hasMaterials;
  wnd[Price]->text = hasMaterials ? GameMessage("CompundMoney", color, compTemplate.money) : "";
}

void CPanelCompound::OnClickCompound() {
  ONCE();
  const bool pays = MaterialsOf(compTemplate)
                        .Gold(compTemplate.money)
                        .Rule([item = compTemplate.item] { return HasPlace(item); }, "Egg_TeamBagFull2")
                        .Pay();
  if (m_wnd && pays) g_MsgBag.CompoundItem(compTemplate.item, 1);
}
