#include "ui/heropanel/panelheroreinflist.h"

#include "data/gamemessage.h"
#include "data/template/config_relief_fate.h"
#include "logic/hero.h"
#include "logic/teams.h"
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
  const TeamLayout &main = g_Teams.mainTeam.Shown(), &second = g_Teams.secondTeam.Shown();
  Warriors teams = g_Hero.GetTeamSortWarriors(main, true);
  std::ranges::copy(g_Hero.GetTeamSortWarriors(second, true), std::back_inserter(teams));
  const bool isFull = std::ranges::count_if(second, [](Id id) { return id > 0; }) >= kTeamSlots;

  std::vector<Candidate> candidates;
  std::map<int, int> newBonds;  // by card: the player may have many of one
  for (const WarriorPtr& hero : g_Hero.GetAllWarriorSortByQualityAndID()) {
    const Id id = hero->GetID();
    if (!WhyNot::InTeam(id, main).empty() || !WhyNot::InTeam(id, second).empty()) continue;
    auto [bonds, isNew] = newBonds.try_emplace(hero->GetTypeID(), 0);
    if (isNew && !isFull) {
      teams.push_back(hero);
      bonds->second = CountNewBonds(teams);
      teams.pop_back();
    }
    candidates.push_back({hero, bonds->second});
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

void CHeroReinfListPanel::Draw() {
  Fill(m_wnd[0], FindCandidates(), [](Ref row, const Candidate& candidate) {
    const Warrior& hero = *candidate.hero;
    ItemCard::SetHero(row[Card], hero);
    row[Card][ItemCard::Name]->text = row[Card][ItemCard::Level]->text = "";
    HeroInfo::ShowName(row[Name], hero);
    row[Level]->text = GameMessage("UnitingTheLevel", hero.GetLevel());
    row[Bonds]->text =
        candidate.activeNums > 0 ? GameMessage("ReinforcementsCanActive", candidate.activeNums) : "";
  });
}

void CHeroReinfListPanel::OnSecondTeamUp() {
  auto chosen = Tapped<Candidate>();
  if (!chosen) return;
  const Id hero = chosen->hero->GetID();
  TeamLayout team = g_Teams.GetSecondTeam();
  team.resize(kTeamSlots);
  if (std::ranges::find(team, 0) == team.end()) return Tell("ReinforcementsFull");
  if (std::string_view reason = WhyNot::InTeam(hero, team); !reason.empty())
    return Tell(reason, chosen->hero->GetName());
  if (curPos >= 1 && curPos <= std::ssize(team) && team[curPos - 1] == 0) {
    team[curPos - 1] = hero;
    ChangeReinforcements(team);
  }
  UIUtility::HidePanel("HeroReinfListPanel");
}
