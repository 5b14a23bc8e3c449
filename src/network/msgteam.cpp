#include "network/msgteam.h"

#include "lib/text.h"
#include "logic/datapool.h"
#include "logic/promptmgr.h"

namespace {

constexpr std::size_t kSlots = 6;

/// "2501400001,0,2502500001": what is no number is left out, and there are always six slots.
TeamLayout ReadLayout(const std::string& text) {
  TeamLayout team;
  for (const std::string& piece : Split(text, ","))
    if (JsonValue id(piece); team.size() < kSlots && Json(id).AsNumber()) team.push_back(Json(id).Int());
  team.resize(kSlots);
  return team;
}

}  // namespace

void CMsgTeam::ChangeTeam() {
  TeamLayout team = g_DataPool.GetTeamByIndex(1);
  team.resize(kSlots);
  std::string text;
  for (Id id : team) text += (text.empty() ? "" : ",") + std::to_string(id);
  Begin(ACTION_TEAM_UPDATE).append("team1", text);
  SendMsg();
}

void CMsgTeam::Process(const Json& reply) {
  const int action = reply["Action"].As<int>();
  if (action != ACTION_TEAM_INFO && action != ACTION_TEAM_UPDATE) return;
  for (int i = 1; i <= 5; ++i) g_DataPool.SetTeamByIndex(i, ReadLayout(reply["team" + std::to_string(i)].Text()));
  if (action == ACTION_TEAM_UPDATE) g_DataPool.OnTeamChanged();
  PromptMgr::FreshPrompt("HeroPanel", {PromptType::OneKeyUp});
  PromptMgr::FreshPrompt("MainPanel", {PromptType::Warrior});
}

void CMsgSecondTeam::QueryChangeTeam(const std::vector<Id>& team) {
  Begin(ACTION_TEAM_UPDATE).append("team", team);
  SendMsg();
}

void CMsgSecondTeam::Process(const Json& reply) {
  const int action = reply["Action"].As<int>();
  if (action != ACTION_TEAM_INFO && action != ACTION_TEAM_UPDATE) return;
  if (Json slots = reply["Info"]["team"]) {
    // By slot, since a list with gaps may come as an object.
    TeamLayout team(kSlots);
    for (auto [slot, id] : slots.As<std::map<std::size_t, Id>>())
      if (slot >= 1 && slot <= team.size()) team[slot - 1] = id;
    g_DataPool.SetSecondTeam(std::move(team));
  }
  if (action == ACTION_TEAM_UPDATE) g_DataPool.OnTeamChanged();
}
