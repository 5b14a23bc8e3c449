#include "logic/whynot.h"

#include "data/warriortables.h"
#include "logic/hero.h"
#include "logic/teams.h"

std::string_view WhyNot::InTeam(Id hero, const TeamLayout& team) {
  const int character = Template::GetWarriorModeId(hero);
  auto isSame = [character](Id mate) { return mate > 0 && Template::GetWarriorModeId(mate) == character; };
  return std::ranges::any_of(team, isSame) ? "HeroHasInFight" : "";
}

std::string_view WhyNot::JoinMainTeam(Id hero) {
  if (std::string_view reason = InTeam(hero, g_Teams.GetTeamByIndex(1)); !reason.empty()) return reason;
  if (g_Teams.IsSecondTeamSameType(hero)) return "HeroHasInSecondFight";
  return g_Hero.IsWarriorTeamBagFull() ? "NoVacantSeats" : "";
}
