#include "network/msgteam.h"

#include "battle/stagemanager.h"
#include "lib/text.h"
#include "logic/datapool.h"
#include "ui/window.h"

namespace {

/// "2501400001,0,2502500001": what is no number is left out, and there are always six slots.
TeamLayout ReadLayout(const std::string& text) {
  TeamLayout team;
  for (const std::string& piece : Split(text, ","))
    if (JsonValue id(piece); team.size() < kTeamSlots && Json(id).AsNumber()) team.push_back(Json(id).Int());
  team.resize(kTeamSlots);
  return team;
}

/// The server does not want the change, or nobody knows. Layouts that it names count; where it names none,
/// the team is what it was.
void PutBack(const Json& reply) {
  if (g_DataPool.confirmedTeam) g_DataPool.SetTeamByIndex(1, *std::exchange(g_DataPool.confirmedTeam, {}));
  for (int i = 1; i <= 5; ++i)
    if (Json team = reply["team" + std::to_string(i)]) g_DataPool.SetTeamByIndex(i, ReadLayout(team.Text()));
  g_DataPool.teamRebuild.clear();
  UpdateHeroes();
}

}  // namespace

Request& CMsgTeam::ChangeTeam(TeamLayout team) {
  team.resize(kTeamSlots);
  const TeamLayout old = g_DataPool.GetTeamByIndex(1);
  if (!g_DataPool.confirmedTeam) g_DataPool.confirmedTeam = old;
  for (Id hero : old)
    if (!IsInTeam(team, hero)) g_DataPool.teamRebuild.push_back(hero);

  std::string text;
  for (Id id : team) text += (text.empty() ? "" : ",") + std::to_string(id);
  g_DataPool.SetTeamByIndex(1, std::move(team));
  return Ask(ACTION_TEAM_UPDATE, "team1", text).Else(PutBack);
}

void CMsgTeam::Process(const Json& reply) {
  const int action = reply["Action"].As<int>();
  if (action != ACTION_TEAM_INFO && action != ACTION_TEAM_UPDATE) return;
  for (int i = 1; i <= 5; ++i)
    g_DataPool.SetTeamByIndex(i, ReadLayout(reply["team" + std::to_string(i)].Text()));
  g_DataPool.confirmedTeam.reset();
  if (action == ACTION_TEAM_UPDATE) {
    g_DataPool.OnTeamChanged();
    StageManager.Cur().OnTeamChange();
  }
  UpdateHeroes();
}

Request& CMsgSecondTeam::QueryChangeTeam(const std::vector<Id>& team) {
  return Ask(ACTION_TEAM_UPDATE, "team", team);
}

void CMsgSecondTeam::Process(const Json& reply) {
  const int action = reply["Action"].As<int>();
  if (action != ACTION_TEAM_INFO && action != ACTION_TEAM_UPDATE) return;
  if (Json slots = reply["Info"]["team"]) {
    // By slot, since a list with gaps may come as an object.
    TeamLayout team(kTeamSlots);
    for (auto [slot, id] : slots.As<std::map<std::size_t, Id>>())
      if (slot >= 1 && slot <= team.size()) team[slot - 1] = id;
    g_DataPool.SetSecondTeam(std::move(team));
  }
  if (action == ACTION_TEAM_UPDATE) g_DataPool.OnTeamChanged();
  UpdateHeroes();
}
