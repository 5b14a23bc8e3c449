// The fourth page: destiny, of which some levels unlock further attributes.
#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "data/warriortables.h"
#include "network/msgwarrior.h"
#include "ui/heroup/herostep.h"
#include "ui/heroup/panelheroup.h"
#include "ui/tips/panelrewardtips.h"

namespace {

enum Control { Change, Button };

constexpr int kDestinyEffect = 10000005;

const WarriorDestinyTemplate* NextDestiny(const Warrior& hero) {
  return Template::GetHeroDestiny(hero.GetTypeID(), 1LL + hero.data.destiny);
}

Cost CostOf(const Warrior& hero, const WarriorDestinyTemplate& next) {
  return Cost()
      .Level(next.wlevel)
      .Held([level = hero.GetLevel()] { return level; })
      .Else("HeroDestinyLvLimit")
      .Gold(next.gold)
      .Else("HeroDestinyGoldLess")
      .Items(next.subitem)
      .Else("HeroDestinyMaterialLess");
}

/// "攻击+12,生命+30"
std::string Gains(const PropertyPairs& pairs) {
  std::string text;
  for (auto [type, value] : pairs) text += (text.empty() ? "" : ",") + Property::GetPlusDes(type, value);
  return text;
}

/// What a level gives to the heroes of a card.
void TellGains(int card, int level) {
  const Property gained =
      Warrior::GetDestinyPropertyMeth(card, level) - Warrior::GetDestinyPropertyMeth(card, level - 1);
  std::vector<std::string> texts;
  for (const Property::Reward& reward : gained.ToPropertyReward())
    texts.push_back(Property::GetPlusDes(reward.type, gained.GetValue(reward.type)));
  TellInTurn(texts);
}

}  // namespace

class CHeroDestinyPage : public HeroPage {
 public:
  int OpenLevel() const override { return ConstantTemplate.HeroDestinyOpenLv; }
  void OnClickDestinyUp();
  CALLS(CHeroDestinyPage, OnClickDestinyUp)

 private:
  bool CanRaise(const Warrior& hero) const override { return hero.IsCanDestiny(); }
  void DrawHero(const Warrior& hero) override;
};

CHeroDestinyPage g_HeroDestinyPage;

void CHeroDestinyPage::DrawHero(const Warrior& hero) {
  const int card = hero.GetTypeID(), level = hero.data.destiny;
  const std::string& name = hero.GetName();
  auto *row = Template::GetHeroDestiny(card, level), *next = NextDestiny(hero);
  const PropertyPairs now = row ? row->attr : PropertyPairs();
  m_wnd[Button]->active = next != nullptr;
  if (!next) return ShowTop(m_wnd[Change], hero, now, GameMessage("HeroDestinyLvMax"), Plus(name, level));

  // What destiny itself gives, not all that he has.
  StepUp change{Plus(name, level), Plus(name, level + 1), {}};
  for (std::size_t i = 0; i < next->attr.size(); ++i) {
    const auto [type, value] = next->attr[i];
    if (row && i >= now.size())
      change.lines.push_back({type, hero.GetMercenaryProperty().GetColonDes(type), ""});
    else
      change.lines.push_back(
          {type, Property::GetColonDes(type, row ? now[i].second : 0), Property::GetColonDes(type, value)});
  }
  std::string talent;
  if (!next->lock.empty()) talent = GameMessage("HeroDestinySuccTalen", Gains(next->lock));
  else if (auto* later = Template::GetHeroDestinyNextTalen(card, next->level + 1))
    talent = GameMessage("HeroDestinySuccTalenNext", Gains(later->lock), later->level);
  const bool isTooLow = hero.GetLevel() < next->wlevel;
  Show(m_wnd[Change], hero,
       {.change = change,
        .gold = next->gold,
        .levelMissing = isTooLow ? GameMessage("HeroDestinyBtnLvLimit", next->wlevel) : "",
        .talent = talent,
        .cost = CostOf(hero, *next)});
}

void CHeroDestinyPage::OnClickDestinyUp() {
  ONCE();
  const WarriorPtr hero = g_PanelHeroUp.roleCard;
  auto* next = hero ? NextDestiny(*hero) : nullptr;
  if (next && CostOf(*hero, *next).Pay())
    g_PanelHeroUp.TellPower(g_MsgWarrior.RequestDestinyUp(hero->GetID()), kDestinyEffect)
        .Then([card = hero->GetTypeID(), level = next->level] { TellGains(card, level); });
}
