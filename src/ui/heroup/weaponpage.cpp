// The sixth page: the hero's god weapon, which is activated, then strengthened.
#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "data/warriortables.h"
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
  NoWeapon,
  AnyWeapon,
  Name,
  Box,
  Marks,
  Comparison,
  Materials,
  ActivateButton,
  EnhanceButton
};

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
    const int pictured = next ? 0 : type;  // two values leave no room for a picture
    step.lines.push_back({pictured, Property::GetColonDes(type, value),
                          i < after.size() ? Property::GetColonDes(type, after[i].second) : ""});
  }
  return step;
}

/// What his god weapon is activated for, or gets its next level.
Cost CostOf(const Warrior& hero) {
  Items items;
  if (hero.IsDefiyActive()) {
    if (auto* next = NextLevel(hero)) items = next->needitems;
  } else if (auto* weapon = Template::GetWarriorDeifyTemplate(hero.GetID())) {
    if (!weapon->needitems.empty()) items = {weapon->needitems.front()};
  }
  return Cost().Items(items).Else("LimitUpOfWaterLess");
}

}  // namespace

class CHeroWeaponPage : public HeroPage {
 public:
  int OpenLevel() const override { return ConstantTemplate.WarriorWeaponOpenLv; }
  void OnClickWeaponActive();
  void OnClickWeaponEnc();
  void OnClickWeaponSceneBox();
  void OnClickBtnImpress(int mark);  ///< from 1
  CALLS(CHeroWeaponPage, OnClickWeaponActive, OnClickWeaponEnc, OnClickWeaponSceneBox, OnClickBtnImpress)

 private:
  bool CanRaise(const Warrior& hero) const override { return hero.IsWeaponPrompt(); }
  void DrawHero(const Warrior& hero) override;

  Wait changing;  ///< until the player has seen what he has activated
};

CHeroWeaponPage g_HeroWeaponPage;

void CHeroWeaponPage::DrawHero(const Warrior& hero) {
  auto* weapon = Template::GetWarriorDeifyTemplate(hero.GetID());
  if (weapon) g_PanelHeroUp.ShowAbove({"Hero"});                 // it stands in his place
  else g_PanelHeroUp.ShowAbove({"Info", "BtnMech", "MechBox"});  // the arrows stay where they are
  m_wnd[NoWeapon]->active = !weapon;
  m_wnd[AnyWeapon]->active = weapon != nullptr;
  const bool isActive = weapon && hero.IsDefiyActive();
  m_wnd[ActivateButton]->active = weapon && !isActive;
  m_wnd[EnhanceButton]->active = isActive && NextLevel(hero);
  if (!weapon) return;

  const int level = hero.data.deifyEnhanceLevel;
  m_wnd[Name]->text = isActive && level > 0 ? Format("%s+%d", weapon->name, level) : weapon->name;
  ShowGodWeapon(m_wnd[Box], hero);

  m_wnd[Marks]->active = m_wnd[Comparison]->active = isActive;
  Show(m_wnd[Materials], CostOf(hero), CostColors::RedGreen);
  if (!isActive) return;
  Show(m_wnd[Comparison], StepOf(hero));
  Fill(m_wnd[Marks], std::vector{1, 2, 3, 4}, [hero = g_PanelHeroUp.roleCard](Ref card, int place) {
    WeaponMark::Show(card, *hero, place);
    card[WeaponMark::Dot]->active = WeaponMark::CanActivate(*hero, place);
  });
}

void CHeroWeaponPage::OnClickWeaponActive() {
  ONCE(changing);
  const WarriorPtr hero = g_PanelHeroUp.roleCard;
  if (!hero || hero->IsDefiyActive() || !Template::GetWarriorDeifyTemplate(hero->GetID()) ||
      !CostOf(*hero).Pay())
    return;
  g_PanelHeroUp.TellPower(g_MsgWarrior.CreateActiveMsg(hero->GetID()))
      .Then(m_wnd, [this, id = hero->GetID()] {
        changing.Hold();
        g_PanelWeaponShow.Show(id, [this] { changing.End(); });
      });
}

void CHeroWeaponPage::OnClickWeaponEnc() {
  ONCE(changing);
  const WarriorPtr hero = g_PanelHeroUp.roleCard;
  if (hero && hero->IsDefiyActive() && NextLevel(*hero) && CostOf(*hero).Pay())
    g_PanelHeroUp.TellPower(g_MsgWarrior.CreateArtifactEhMsg(hero->GetID()));
}

void CHeroWeaponPage::OnClickWeaponSceneBox() {
  if (const WarriorPtr hero = g_PanelHeroUp.roleCard) g_WeaponTipsPanel.ToOpen(hero->GetID());
}

void CHeroWeaponPage::OnClickBtnImpress(int mark) {
  const WarriorPtr hero = g_PanelHeroUp.roleCard;
  if (hero && hero->IsDefiyActive() && WeaponMark::Find(*hero, mark))
    g_WeaponMarkPanel.ToOpen(hero->GetID(), mark);
}
