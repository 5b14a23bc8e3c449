#include "ui/godweapon/weaponmarkpanel.h"

#include "data/gamemessage.h"
#include "logic/hero.h"
#include "network/msgwarrior.h"
#include "ui/cost.h"
#include "ui/godweapon/weaponmark.h"
#include "ui/godweapon/weaponremoldpanel.h"
#include "ui/heroup/panelheroup.h"

namespace {

enum Control { Mark, Condition, Materials, ActivateButton };

Cost MarkCost(const WarriorMarkDeifyTemplate& mark) {
  Cost cost;
  for (const Item& item : mark.needitems)
    if (item.id > 0) cost.Items({item}).Else("LimitUpOfWaterLess");
  return cost;
}

}  // namespace

void CWeaponMarkPanel::ToOpen(Id hero, int mark) {
  heroId = hero;
  index = mark;
  UIUtility::ShowPanel("WeaponImpressPanel");
}

void CWeaponMarkPanel::Draw() {
  const WarriorPtr hero = g_Hero.GetWarrior(heroId);
  auto* row = hero ? WeaponMark::Find(*hero, index) : nullptr;
  if (!row) return;
  const bool isActive = hero->IsDefiyMarkActiveType(index);
  const bool isTooLow = !isActive && hero->data.deifyEnhanceLevel < row->enhanceLv;
  WeaponMark::Show(m_wnd[Mark], *hero, index);
  m_wnd[Mark][WeaponMark::Message]->text = row->msg;
  m_wnd[Condition]->text = isTooLow ? GameMessage("WarriorWeaponAttAddLabelMark", row->enhanceLv) : "";
  m_wnd[ActivateButton]->active = !isActive && !isTooLow;
  Show(m_wnd[Materials], isActive ? Cost() : MarkCost(*row));
}

void CWeaponMarkPanel::OnClickComfire() {
  ONCE();
  const WarriorPtr hero = m_wnd ? g_Hero.GetWarrior(heroId) : nullptr;
  auto* row = hero ? WeaponMark::Find(*hero, index) : nullptr;
  if (!row || hero->IsDefiyMarkActiveType(index) || !MarkCost(*row).Pay()) return;
  g_PanelHeroUp.TellPower(g_MsgWarrior.CreateWeaponUpStarMsg(heroId, index)).Then(m_wnd, [row] {
    Tell("WarriorWeaponMarkSuceee", row->name);
  });
}

void CWeaponMarkPanel::OnClickBtnRemold() { g_WeaponRemoldPanel.ToOpen(heroId); }
