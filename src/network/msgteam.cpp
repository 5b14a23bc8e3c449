#include "network/msgteam.h"

#include "battle/stagemanager.h"
#include "lib/text.h"
#include "logic/teams.h"

namespace {

/// "2501400001,0,2502500001": what is no number is left out, and there are always six slots.
TeamLayout ReadLayout(const std::string& text) {
  TeamLayout team;
  for (const std::string& piece : Split(text, ","))
    if (JsonValue id(piece); team.size() < kTeamSlots && Json(id).AsNumber()) team.push_back(Json(id).Int());
  team.resize(kTeamSlots);
  return team;
}

/// The player's choice counts at once for what he chooses next.
void Choose(ChosenTeam& team, const TeamLayout& chosen) {
  for (Id hero : team.now)
    if (!IsInTeam(chosen, hero)) g_Teams.teamRebuild.push_back(hero);
  team.Choose(chosen);
}

}  // namespace

Request& CMsgTeam::ChangeTeam(TeamLayout team) {
  team.resize(kTeamSlots);
  std::string text;
  for (Id id : team) text += (text.empty() ? "" : ",") + std::to_string(id);
  Choose(g_Teams.mainTeam, team);
  Request& request = Ask(ACTION_TEAM_UPDATE, "team1", text);
  changing = request.Awaited();
  return request.Else([this](const Json& reply) {
    if (changing.expired()) g_Teams.mainTeam.PutBack();  // else the later change, which holds this one, decides
    TakeTeams(reply, false);
  });
}

/// Layouts that a refusal names count; those that it doesn't name stay.
void CMsgTeam::TakeTeams(const Json& reply, bool all) {
  for (int i = 1; i <= 5; ++i) {
    const Json team = reply["team" + std::to_string(i)];
    if (!team && !all) continue;
    if (i == 1) g_Teams.mainTeam.Confirm(ReadLayout(team.Text()), !changing.expired());
    else g_Teams.SetTeamByIndex(i, ReadLayout(team.Text()));
  }
}

void CMsgTeam::Process(const Json& reply) {
  const int action = reply["Action"].As<int>();
  if (action != ACTION_TEAM_INFO && action != ACTION_TEAM_UPDATE) return;
  TakeTeams(reply, true);
  if (action == ACTION_TEAM_UPDATE) {
    g_Teams.OnTeamChanged();
    StageManager.Cur().OnTeamChange();
  }
}

Request& CMsgSecondTeam::QueryChangeTeam(const TeamLayout& team) {
  Choose(g_Teams.secondTeam, team);
  Request& request = Ask(ACTION_TEAM_UPDATE, "team", team);
  changing = request.Awaited();
  return request.Else([this] {
    if (changing.expired()) g_Teams.secondTeam.PutBack();
  });
}

void CMsgSecondTeam::Process(const Json& reply) {
  const int action = reply["Action"].As<int>();
  if (action != ACTION_TEAM_INFO && action != ACTION_TEAM_UPDATE) return;
  if (Json slots = reply["Info"]["team"]) {
    // By slot, since a list with gaps may come as an object.
    TeamLayout team(kTeamSlots);
    for (auto [slot, id] : slots.As<std::map<std::size_t, Id>>())
      if (slot >= 1 && slot <= team.size()) team[slot - 1] = id;
    g_Teams.SetSecondTeam(std::move(team), !changing.expired());
  }
  if (action == ACTION_TEAM_UPDATE) g_Teams.OnTeamChanged();
}
