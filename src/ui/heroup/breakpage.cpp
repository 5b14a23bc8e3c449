// The third page: breaks, some of which bring a talent.
#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "data/warriortables.h"
#include "network/msgwarrior.h"
#include "ui/heroup/herostep.h"
#include "ui/heroup/panelherobreak.h"
#include "ui/heroup/panelheroup.h"

namespace {

enum Control { Change, Button };

const WarriorBreakTemplate* NextBreak(const Warrior& hero) {
  return Template::GetHeroBreak(hero.GetTypeID(), 1LL + hero.data.stars);
}

Cost CostOf(const Warrior& hero, const WarriorBreakTemplate& next) {
  return Cost()
      .Level(next.level)
      .Held([level = hero.GetLevel()] { return level; })
      .Else("HeroBreakLvLimit")
      .Gold(next.glod)
      .Else("HeroBreakGoldLess")
      .Items(next.item, hero.GetID())
      .Else("HeroMaterialLess");
}

/// A talent without an attribute has a name of its own.
std::string TalentOf(const WarriorBreakTemplate& row) {
  const auto [type, value] = row.skill.front();
  return type ? Property::GetPlusDes(type, value) : row.name;
}

}  // namespace

class CHeroBreakPage : public HeroPage {
 public:
  int OpenLevel() const override { return ConstantTemplate.HeroBreakOpenLv; }
  void OnClickBreak();
  CALLS(CHeroBreakPage, OnClickBreak)

 private:
  bool CanRaise(const Warrior& hero) const override { return hero.IsCanBreak(); }
  void DrawHero(const Warrior& hero) override;
};

CHeroBreakPage g_HeroBreakPage;

void CHeroBreakPage::DrawHero(const Warrior& hero) {
  const int card = hero.GetTypeID(), breaks = hero.data.stars;
  auto *row = Template::GetHeroBreak(card, breaks), *next = NextBreak(hero);
  const PropertyPairs now = row ? row->attr : PropertyPairs();
  m_wnd[Button]->active = next != nullptr;
  if (!next)
    return ShowTop(m_wnd[Change], hero, now, GameMessage("HeroBreakLvMax"),
                   Plus(hero.GetReallyName(), breaks));

  std::string talent;
  if (!next->skill.empty()) talent = GameMessage("HeroBreakSuccTalen", TalentOf(*next));
  else if (auto* later = Template::GetHeroBreakNextTalen(card, next->breaktimes + 1))
    talent = GameMessage("HeroBreakSuccTalenNext", TalentOf(*later), later->breaktimes);
  const bool isTooLow = hero.GetLevel() < next->level;
  const std::string& name = hero.GetName();
  Show(m_wnd[Change], hero,
       {.change = {Plus(name, breaks), Plus(name, breaks + 1), LinesOf(hero, now, next->attr)},
        .gold = next->glod,
        .levelMissing = isTooLow ? GameMessage("HeroBreakBtnLvLimit", next->level) : "",
        .talent = talent,
        .cost = CostOf(hero, *next)});
}

void CHeroBreakPage::OnClickBreak() {
  ONCE();
  const WarriorPtr hero = g_PanelHeroUp.roleCard;
  auto* next = hero ? NextBreak(*hero) : nullptr;
  if (!next || !CostOf(*hero, *next).Pay()) return;
  g_PanelHeroUp.TellPower(g_MsgWarrior.CreateStarUpMsg(hero->GetID())).Then(m_wnd, [hero, next] {
    g_PanelHeroBreak.OpenPanel(hero->GetID(), next->breaktimes);
  });
}
