#include "ui/godweapon/panelweaponshow.h"

#include "data/constanttemplate.h"
#include "logic/hero.h"
#include "ui/lists.h"
#include "ui/models.h"

void CPanelWeaponShow::Show(Id hero, std::function<void()> whenClosed) {
  heroId = hero;
  callback = std::move(whenClosed);
  UIUtility::ShowPanel("WeaponActiveShowPanel");
}

void CPanelWeaponShow::OnOpen(Ref) {
  enum Control { Box, Attributes };
  enum RowControl { Sign, Attribute };
  const WarriorPtr hero = callback ? g_Hero.GetWarrior(heroId) : nullptr;
  if (!hero) return;
  Fill(m_wnd[Attributes], hero->data.deifyBaseAttr, [](Ref row, const std::pair<int, double>& attribute) {
    auto sign = ConstantTemplate.AttributePictures.find(attribute.first);
    row[Sign]->sprite = sign == ConstantTemplate.AttributePictures.end() ? "" : sign->second;
    row[Attribute]->text = Property::GetColonDes(attribute.first, attribute.second);
  });
  ShowGodWeapon(m_wnd[Box], *hero);
}

void CPanelWeaponShow::OnClose() {
  if (auto closed = std::exchange(callback, {})) closed();
}
