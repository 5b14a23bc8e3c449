#include "network/clubwar.h"

#include "battle/fightkind.h"
#include "data/gamemessage.h"
#include "logic/clubwar.h"
#include "network/message.h"

namespace {

enum Action { WAR = 95, WAR_REPLAY = 100, WAR_BOSS = 121 };

constexpr int kWarStage = 105, kWarBossStage = 106;

const std::vector<std::string_view> kWarWindows{"ClubPanel", "ClubWarPanel", "ClubWarInfoPanel"};

void OnWarFought(bool won) {
  std::string score = GameMessage("ClubWar_BattleResult", g_ClubWar.m_battleResult);
  if (won) g_BattleWinPanel.Open({.text = std::move(score)});
  else g_BattleLostPanel.Open(std::move(score));
}

void OnWarBossFought(bool won) {
  g_BattleWinPanel.Open(
      {.text = GameMessage("ClubWar_BattleClubResult", g_ClubWar.m_battleResult), .isVictory = won});
}

const FightKind kWar{.comeBack = kWarWindows, .over = OnWarFought};
const FightKind kWarBoss{.comeBack = kWarWindows, .over = OnWarBossFought};
const FightKind kWarReplay{.comeBack = kWarWindows};

}  // namespace

void StartClubWarFight(const Json& reply) {
  const Json record = reply["Info"];
  switch (reply["Action"].Int()) {
    case WAR:
      Take(reply, "score", g_ClubWar.m_battleResult);
      if (record) StageManager.CreateStage(record, kWar, kWarStage);
      break;
    case WAR_BOSS:
      Take(reply, "addscore", g_ClubWar.m_battleResult);
      if (record) StageManager.CreateStage(record, kWarBoss, kWarBossStage);
      break;
    case WAR_REPLAY:
      if (Json past = reply["PlayBack"]) StageManager.CreateStage(past, kWarReplay, kWarStage);
      break;
  }
}
