#include "network/msgworldboss.h"

#include "battle/fightkind.h"
#include "data/datadef.h"
#include "data/gamemessage.h"
#include "host/panels.h"
#include "logic/hero.h"
#include "logic/worldboss.h"
#include "ui/worldboss/worldbosspanel.h"
#include "ui/worldboss/worldbosssummarypanel.h"

namespace {

constexpr int kStage = 102;

/// Nobody has killed him: then the name is the number 0.
void TakeKiller(Json name) {
  if (name) WorldBossMgr.killer = name.Text() == "0" ? "" : name.Text();
}

void SetInfo(const Json& reply) {
  const Json infos = reply["infos"];
  Take(infos, "level", WorldBossMgr.lv);
  Take(infos, "totalblood", WorldBossMgr.maxHp);
  Take(infos, "blood", WorldBossMgr.hp);
  Take(infos, "Inspire", WorldBossMgr.buff);
  WorldBossMgr.killer.clear();
  TakeKiller(infos["Killer"]);
  WorldBossMgr.SetState(infos["type"].As<int>(), infos["remaintime"].Number());
  WorldBossMgr.myrank = reply["MyRank"].As<int>();
  WorldBossMgr.isauto = reply["MyInfo"]["isauto"].Int() == 1;
}

void SetBlood(const Json& reply) {
  if (Json blood = reply["Blood"]) WorldBossMgr.SetBlood(blood.Number());
  TakeKiller(reply["Killer"]);
  int place = 0;
  reply["Glory"].ForEach([&](std::string_view, Json player) {
    ++place;
    if (player["user_id"].Int() == g_Hero.GetID()) WorldBossMgr.myrank = place;
  });
}

void OnFought(bool) {
  AwaitResult(g_MsgWorldBoss.RequestFightOver(), [](const Json& reply) {
    Items items = reply["prize"].As<Items>();
    if (Json gold = reply["gold"]) items.push_back({ShopMoneyType::Gold, gold.Int(), 0});
    g_BattleWinPanel.Open({.line = GameMessage("worldbossSummaryDamage", reply["damage"].Int()),
                           .items = std::move(items),
                           .isVictory = false});
  });
}

const FightKind kWorldBoss{
    .comeBack = {"ChallengePanel", "WorldBossPanel"}, .isAnnounced = true, .over = OnFought, .askAnew = [] {
      g_WorldBossPanel.ComeBack();
    }};

}  // namespace

Request& CMsgWorldBoss::RequestWorldBossInfo() { return Ask(BOSS_INFO); }
Request& CMsgWorldBoss::RequestFight() { return Ask(BOSS_BATTLE); }
Request& CMsgWorldBoss::RequestFightOver() { return Ask(BATTLEOVER).AnsweredBy(FIGHT_RESULT); }
Request& CMsgWorldBoss::RequestClearCD() { return Ask(CLEAR_CD); }
Request& CMsgWorldBoss::RequestAutoStar(bool on) { return Ask(AUTPSTART, "IsAuto", int(on)); }
Request& CMsgWorldBoss::SendInspireMsg() { return Ask(INSPIRE); }
Request& CMsgWorldBoss::SendReqRankList() { return Ask(RANK_LIST); }

void CMsgWorldBoss::Process(const Json& reply) {
  switch (const auto action = reply["Action"].Int()) {
    case SUMMARY:
      if (!UIUtility::GetPanelSceneObject("WorldBossPanel")) break;
      WorldBossMgr.summary = reply.As<WorldBossSummary>();
      if (StageManager.kind != &kWorldBoss) g_WorldBossSummaryPanel.OpenNew();
      break;
    case WIN:
    case ESCAPE:
      // Whoever fights him reads at once how it has ended for all.
      if (StageManager.kind != &kWorldBoss) break;
      WorldBossMgr.summary = reply.As<WorldBossSummary>();
      WorldBossMgr.summary->win = action == WIN;
      g_WorldBossSummaryPanel.OpenNew();
      break;
    case INSPIRE: Take(reply, "Inspire", WorldBossMgr.buff); break;
    case RANK_LIST:
      WorldBossMgr.ranking = reply["info"].As<WorldBossRanking>();
      if (WorldBossMgr.ranking.myrank) WorldBossMgr.myrank = WorldBossMgr.ranking.myrank->rank;
      break;
    case BOSS_INFO: SetInfo(reply); break;
    case BOSS_BATTLE: StageManager.CreateStage(reply["Info"], kWorldBoss, kStage); break;
    case LEFT_BLOOD: SetBlood(reply); break;
    case CLEAR_CD: WorldBossMgr.cooldown = {}; break;
    case AUTPSTART: WorldBossMgr.isauto = reply["IsAuto"].Int() == 1; break;
    case BOSS_START: WorldBossMgr.SetState(CWorldBossMgr::Open, reply["remaintime"].Number()); break;
    case BOSS_END: WorldBossMgr.SetState(CWorldBossMgr::Over, reply["remaintime"].Number()); break;
  }
}

void CMsgWorldBoss::OnNewDay() {
  if (UIUtility::IsPanelShowing("WorldBossPanel")) RequestWorldBossInfo();
}
