#include "ui/godweapon/weapontipspanel.h"

#include "data/gamemessage.h"
#include "data/warriortables.h"
#include "logic/hero.h"
#include "ui/godweapon/weaponmark.h"
#include "ui/godweapon/weaponremoldpanel.h"
#include "ui/lists.h"

namespace {

enum Control { Icon, Name, Power, Rate, Attributes, Enhancements, Marks, RemoldButton };

const Color kActive(1), kInactive = Hex(0x808080);

}  // namespace

void CWeaponTipsPanel::ToOpen(Id hero) {
  curId = hero;
  UIUtility::ShowPanel("WeaponTipsPanel");
}

void CWeaponTipsPanel::Draw() {
  const WarriorPtr hero = g_Hero.GetWarrior(curId);
  auto* weapon = Template::GetWarriorDeifyTemplate(curId);
  if (!hero || !weapon) return;
  const int level = hero->data.deifyEnhanceLevel;
  auto* enhanced = Template::GetNewWarriorEnhanceDeifyTemplate(curId, level);

  std::string attributes, enhancements;
  for (const auto& [type, value] : hero->data.deifyBaseAttr) {
    attributes += Property::GetDesWithMark(type, value, ": ") + "\n";
    if (enhanced)
      enhancements += GameMessage("WarriorWeaponAttAddLabelEWai", value * enhanced->attrRate / 100) + "\n";
  }
  constexpr int kAttributes = 3;
  for (int i = 0; i < kAttributes && !hero->IsDefiyActive(); ++i)
    attributes += GameMessage("WarriorWeaponAttDontActiveLabel") + "\n";

  m_wnd[Icon]->texture = weapon->icon;
  m_wnd[Name]->text = level > 0 ? Format("%s+%d", weapon->name, level) : weapon->name;
  m_wnd[Power]->text = GameMessage("HeroFightPower", hero->GetWarriorWeaponProperty().GetPower());
  m_wnd[Rate]->text = enhanced && hero->IsDefiyActive() ? Format("+%d%%", enhanced->attrRate) : "";
  m_wnd[Attributes]->text = attributes;
  m_wnd[Enhancements]->text = enhancements;
  m_wnd[RemoldButton]->active = hero->IsDefiyActive();

  std::vector<int> places;
  if (hero->data.deifyMark)
    for (auto [place, state] : *hero->data.deifyMark)
      if (WeaponMark::Find(*hero, place)) places.push_back(place);
  Fill(m_wnd[Marks], places, [hero](Ref card, int place) {
    WeaponMark::Show(card, *hero, place);
    card[WeaponMark::Message]->text = WeaponMark::Find(*hero, place)->msg;
    card[WeaponMark::Message]->color = hero->IsDefiyMarkActiveType(place) ? kActive : kInactive;
  });
}

void CWeaponTipsPanel::OnClickBtnRemold() { g_WeaponRemoldPanel.ToOpen(curId); }
