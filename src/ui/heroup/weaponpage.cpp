// The hero's god weapon: the sixth tab of the window that raises him.
#include "data/gamemessage.h"
#include "data/warriortables.h"
#include "logic/hero.h"
#include "network/msgwarrior.h"
#include "ui/godweapon/panelweaponshow.h"
#include "ui/godweapon/weaponmark.h"
#include "ui/godweapon/weaponmarkpanel.h"
#include "ui/godweapon/weapontipspanel.h"
#include "ui/heroup/panelheroup.h"
#include "ui/lists.h"
#include "ui/models.h"
#include "ui/stepup.h"

namespace {

enum PageControl {
  NoWeapon, AnyWeapon, Name, Box, Marks, Comparison, Materials, ActivateButton, EnhanceButton
};

constexpr const char* kMissing = "LimitUpOfWaterLess";

using Level = WarriorEnhanceDeifyTemplate;

const Level* NextLevel(const Warrior& hero) {
  return Template::GetNewWarriorEnhanceDeifyTemplate(hero.GetID(), 1LL + hero.data.deifyEnhanceLevel);
}

StepUp StepOf(const Warrior& hero) {
  const int level = hero.data.deifyEnhanceLevel;
  auto *now = Template::GetNewWarriorEnhanceDeifyTemplate(hero.GetID(), level), *next = NextLevel(hero);
  auto rate = [](const Level* row) {
    return GameMessage("WarriorWeaponAttAddLabel", row ? row->attrRate : 0) + "%";
  };
  StepUp step{rate(now), next ? rate(next) : "", {}};
  PropertyPairs before = hero.GetWarriorWeaponBaseProper(level), after;
  // From the first level on it has no others.
  std::erase_if(before, [](const auto& attribute) { return attribute.second <= 0; });
  if (next) after = hero.GetWarriorWeaponBaseProper(next->level);
  for (std::size_t i = 0; i < before.size(); ++i) {
    const auto [type, value] = before[i];
    step.lines.push_back({type, Property::GetColonDes(type, value),
                          i < after.size() ? Property::GetColonDes(type, after[i].second) : ""});
  }
  return step;
}

}  // namespace

Items CPanelHeroUp::WeaponItems() const {
  if (roleCard->IsDefiyActive()) {
    auto* next = NextLevel(*roleCard);
    return next ? next->needitems : Items();
  }
  auto* weapon = Template::GetWarriorDeifyTemplate(roleEntry);
  return weapon && !weapon->needitems.empty() ? Items{weapon->needitems.front()} : Items();
}

bool CPanelHeroUp::PayWeapon() const {
  Cost cost;
  for (const Item& item : WeaponItems()) cost.Items({item}).Else(kMissing);
  return cost.Pay();
}

void CPanelHeroUp::DrawWeapon(Ref page) {
  const Warrior& hero = *roleCard;
  auto* weapon = Template::GetWarriorDeifyTemplate(roleEntry);
  page->active = true;
  page[NoWeapon]->active = !weapon;
  page[AnyWeapon]->active = weapon != nullptr;
  const bool isActive = weapon && hero.IsDefiyActive();
  page[ActivateButton]->active = weapon && !isActive;
  page[EnhanceButton]->active = isActive && NextLevel(hero);
  if (!weapon) return;

  const int level = hero.data.deifyEnhanceLevel;
  page[Name]->text = isActive && level > 0 ? Format("%s+%d", weapon->name, level) : weapon->name;
  const std::string look =
      Format("%d %s", weapon->weaponAvatar, isActive ? Template::GetGodWeaponEffect(roleEntry, level) : "");
  if (std::exchange(shownWeapon, look) != look) ShowGodWeapon(page[Box], hero);

  page[Marks]->active = page[Comparison]->active = isActive;
  Cost cost;
  if (isActive) AddMaterials(cost, WeaponItems(), kMissing);
  else cost.Items(WeaponItems());
  Show(page[Materials], cost, CostColors::RedGreen);
  if (!isActive) return;
  Show(page[Comparison], StepOf(hero));
  Fill(page[Marks], std::vector{1, 2, 3, 4}, [hero = roleCard](Ref card, int place) {
    WeaponMark::Show(card, *hero, place);
    card[WeaponMark::Dot]->active = WeaponMark::CanActivate(*hero, place);
  });
}

void CPanelHeroUp::OnClickWeaponActive() {
  ONCE(changingWeapon);
  if (!roleCard || roleCard->IsDefiyActive() || !Template::GetWarriorDeifyTemplate(roleEntry) || !PayWeapon())
    return;
  activated = roleEntry;
  g_MsgWarrior.CreateActiveMsg(roleEntry);
}

void CPanelHeroUp::OnClickWeaponEnc() {
  ONCE(changingWeapon);
  if (roleCard && roleCard->IsDefiyActive() && NextLevel(*roleCard) && PayWeapon())
    g_MsgWarrior.CreateArtifactEhMsg(roleEntry);
}

void CPanelHeroUp::OnClickWeaponSceneBox() {
  if (roleCard) g_WeaponTipsPanel.ToOpen(roleEntry);
}

void CPanelHeroUp::OnClickBtnImpress(int mark) {
  if (roleCard && roleCard->IsDefiyActive() && WeaponMark::Find(*roleCard, mark))
    g_WeaponMarkPanel.ToOpen(roleEntry, mark);
}

void CPanelHeroUp::OnWeaponActiveReturn() {
  const Id hero = std::exchange(activated, 0);
  if (!m_wnd) return;
  if (g_Hero.GetWarrior(hero)) {
    changingWeapon.Hold();
    g_PanelWeaponShow.Show(hero, [this] { changingWeapon.End(); });
  }
  OnClickWeaponEncReturn();
}

void CPanelHeroUp::OnClickWeaponEncReturn(bool looksTheSame) {
  if (!m_wnd || !roleCard) return;
  FreshFightInc();
  if (looksTheSame) return;
  previewed = 0;
  ShowModel(m_wnd[0], *roleCard);
}
