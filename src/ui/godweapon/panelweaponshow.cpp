#include "ui/godweapon/panelweaponshow.h"

#include "data/uihelper.h"
#include "logic/hero.h"
#include "ui/lists.h"
#include "ui/models.h"

void CPanelWeaponShow::Show(Id hero, std::function<void()> whenClosed) {
  heroId = hero;
  callback = std::move(whenClosed);
  UIUtility::ShowPanel("WeaponActiveShowPanel");
}

/// What it has been given comes with the hero's record, perhaps after the answer.
void CPanelWeaponShow::Draw() {
  enum Control { Box, Attributes };
  enum RowControl { Sign, Attribute };
  const WarriorPtr hero = callback ? g_Hero.GetWarrior(heroId) : nullptr;
  if (!hero) return;
  Fill(m_wnd[Attributes], hero->data.deifyBaseAttr, [](Ref row, const std::pair<int, double>& attribute) {
    row[Sign]->sprite = UIHelper::GetAttributePicture(attribute.first);
    row[Attribute]->text = Property::GetColonDes(attribute.first, attribute.second);
  });
  ShowGodWeapon(m_wnd[Box], *hero);
}

void CPanelWeaponShow::OnClose() {
  if (auto closed = std::exchange(callback, {})) closed();
}
