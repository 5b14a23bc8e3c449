#include "ui/heropanel/panelheroreinflist.h"

#include "data/gamemessage.h"
#include "data/template/config_relief_fate.h"
#include "data/uihelper.h"
#include "logic/datapool.h"
#include "logic/hero.h"
#include "logic/whynot.h"
#include "ui/heropanel/heroinfo.h"
#include "ui/itemcard.h"
#include "ui/lists.h"

namespace {

enum RowControl { Card, Name, Level, Bonds };

struct Candidate {
  WarriorPtr hero;
  int activeNums;  ///< bonds that he would make active
};

/// The reinforcements, also before the server has told of any.
TeamLayout SecondTeam() {
  TeamLayout team = g_DataPool.GetSecondTeam();
  team.resize(kTeamSlots);
  return team;
}

/// How many bonds are new if these heroes make up the teams.
int CountNewBonds(const Warriors& heroes) {
  TeamLayout team;
  for (const WarriorPtr& hero : heroes) team.push_back(hero->GetID());
  int count = 0;
  for (const WarriorPtr& hero : heroes)
    for (auto [group, bond] : hero->GetActiveFate(&team, true))
      count += !hero->GetFateList().contains(bond->type);
  return count;
}

std::vector<Candidate> FindCandidates() {
  const TeamLayout &main = g_DataPool.GetTeamByIndex(1), second = SecondTeam();
  Warriors teams = g_Hero.GetTeamSortWarriors(1, true);
  std::ranges::copy(g_Hero.GetWarriorsHeroType(HeroType::Reinforcements), std::back_inserter(teams));
  const bool isFull = std::ranges::find(second, 0) == second.end();

  std::vector<Candidate> candidates;
  for (const WarriorPtr& hero : g_Hero.GetAllWarriorSortByQualityAndID()) {
    const Id id = hero->GetID();
    if (!WhyNot::InTeam(id, main).empty() || !WhyNot::InTeam(id, second).empty()) continue;
    teams.push_back(hero);
    candidates.push_back({hero, isFull ? 0 : CountNewBonds(teams)});
    teams.pop_back();
  }
  std::ranges::stable_sort(candidates, std::greater{}, &Candidate::activeNums);
  return candidates;
}

}  // namespace

void CHeroReinfListPanel::OpenPanel(std::optional<int> place) {
  if (!place) return;
  curPos = *place;
  UIUtility::ShowPanel("HeroReinfListPanel");
}

void CHeroReinfListPanel::FreshWariorBag() {
  Fill(m_wnd[0], FindCandidates(), [](Ref row, const Candidate& candidate) {
    const Warrior& hero = *candidate.hero;
    ItemCard::SetHero(row[Card], hero);
    row[Card][ItemCard::Name]->text = row[Card][ItemCard::Level]->text = "";
    row[Name]->text = hero.GetName();
    row[Name]->color = UIHelper::GetWarriorTopColor(hero.GetQuality());
    row[Level]->text = GameMessage("UnitingTheLevel", hero.GetLevel());
    row[Bonds]->text =
        candidate.activeNums > 0 ? GameMessage("ReinforcementsCanActive", candidate.activeNums) : "";
  });
}

void CHeroReinfListPanel::OnSecondTeamUp() {
  auto chosen = Tapped<Candidate>();
  if (!chosen) return;
  const Id hero = chosen->hero->GetID();
  TeamLayout team = SecondTeam();
  if (std::ranges::find(team, 0) == team.end()) return Tell("ReinforcementsFull");
  if (std::string_view reason = WhyNot::InTeam(hero, team); !reason.empty())
    return Tell(reason, chosen->hero->GetName());
  if (curPos >= 1 && curPos <= std::ssize(team) && team[curPos - 1] == 0) {
    team[curPos - 1] = hero;
    ChangeReinforcements(team);
  }
  UIUtility::HidePanel("HeroReinfListPanel");
}
