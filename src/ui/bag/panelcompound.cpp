#include "ui/bag/panelcompound.h"

#include "data/constanttemplate.h"
#include "logic/functionopen.h"
#include "logic/teamequipbag.h"
#include "network/msgbag.h"
#include "network/msgwarrior.h"
#include "ui/cost.h"
#include "ui/itemcard.h"

namespace {

enum Control { Target, Name, Materials, Missing, Price };

/// What is missing of them is told first.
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

void CPanelCompound::Draw() {
  const bool hasMaterials = MaterialsOf(compTemplate).IsMet();
  ItemCard::SetData(m_wnd[Target], compTemplate.item, 1);
  m_wnd[Name]->text = compTemplate.name;
  Show(m_wnd[Materials], MaterialsOf(compTemplate), CostColors::RedGreen);
  m_wnd[Missing]->active = !hasMaterials;
  const bool costsGold = hasMaterials && !compTemplate.isSoul;
  m_wnd["PriceLine"]->active = costsGold;
  Show(m_wnd[Price], costsGold ? Cost().Gold(compTemplate.money) : Cost(), CostColors::RedGreenText);
}

void CPanelCompound::OnClickCompound() {
  ONCE();
  Cost cost = MaterialsOf(compTemplate);
  if (!m_wnd) return;
  if (compTemplate.isSoul) {
    if (!compTemplate.consume.empty() && cost.Pay() &&
        IsFunctionOpened(ConstantTemplate.WarriorRaiseStarStage, true))
      g_MsgWarrior.CreateWarriorCompound(compTemplate.consume[0].id);
    return;
  }
  cost.Gold(compTemplate.money)
      .Rule([item = compTemplate.item] { return HasPlace(item); }, "Egg_TeamBagFull2");
  if (cost.Pay()) g_MsgBag.CompoundItem(compTemplate.item, 1);
}
