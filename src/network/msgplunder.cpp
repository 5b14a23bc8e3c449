#include "network/msgplunder.h"

#include "battle/fightkind.h"
#include "data/constanttemplate.h"
#include "data/datadef.h"
#include "data/gamemessage.h"
#include "logic/counters.h"
#include "logic/plunder.h"
#include "ui/mines/panelresourceinfo.h"
#include "ui/mines/panelresourceloot.h"
#include "ui/team/panelresourceteam.h"

namespace {

const DailyCounter kCounters[] = {
    {"plunder", g_Plunder.plunderUse, [] { return ConstantTemplate.DailyMaxPlunderUse; }},
    {"buy_plunder", g_Plunder.buyPlunderUse},
};

std::string NameOf(Id mine) {
  const auto* row = Find<PlunderTemplate>(mine);
  return row ? row->name : "";
}

void OnGivenUp(Id mine, bool hasFailed) {
  if (hasFailed) Tell("GiveupFail");
  else if (const std::string name = NameOf(mine); !name.empty()) Tell("PLUNDER_GIVEUP", name);
}

void OnFought(bool won) {
  if (!won) return g_BattleLostPanel.Open();
  AwaitResult(g_MsgPlunder.QuestBattleFinish(g_Plunder.BattleID), [](const Json&) {
    g_BattleWinPanel.Open({.text = GameMessage("ResourceBattleWin", NameOf(g_Plunder.BattleID))});
  });
}

const FightKind kMine{.comeBack = {"AthleticsPanel", "ResourceLootPanel", "ResourceInfoPanel"},
                      .isAnnounced = true,
                      .over = OnFought};

}  // namespace

Request& CMsgPlunder::Contested(Request& request) {
  return request.RefusedBy(ERROR).RefusedBy(OTHER_FIGHTING);
}

void CMsgPlunder::QuestAll() {
  for (int type : {PlunderType::Gold, PlunderType::Diamond}) Ask(INFO, "type", type);
}

Request& CMsgPlunder::QuestDetail(Id mine) {
  return Ask(IsPublicMine(mine) ? DETAIL_INFO_PUBLIC : DETAIL_INFO, "id", mine);
}

Request& CMsgPlunder::QuestBattle(Id mine, const TeamLayout& team) {
  if (IsPublicMine(mine)) return Contested(Ask(BATTLE_PERSON, "id", mine));
  return Contested(Ask(BATTLE, "id", mine, "teams", team))
      .AlsoAnsweredBy(BATTLE_RET)
      // Before a fight it only says that there will be one.
      .AnsweredIf([](const Json& reply) { return reply["inbattle"].Int() == 0; });
}

Request& CMsgPlunder::QuestBattleFinish(Id mine) { return Ask(BATTLE_FINISH, "id", mine); }

Request& CMsgPlunder::QuestLayout(Id mine, const TeamLayout& team) {
  return Ask(LAYOUT, "id", mine, "teams", team);
}

Request& CMsgPlunder::QuestGetPrize(Id mine) {
  return Contested(Ask(IsPublicMine(mine) ? GET_PRIZE_PERSON : GET_PRIZE, "id", mine));
}

Request& CMsgPlunder::QuestGiveUp(Id mine) {
  return Ask(IsPublicMine(mine) ? GIVEUP_PERSON : GIVEUP, "id", mine);
}

Request& CMsgPlunder::QuestBuyTime() { return Ask(BUY_TIME); }

void CMsgPlunder::Process(const Json& reply) {
  for (const char* list : {"infos", "Personinfos", "Myinfos"})
    for (MineRecord& mine : reply[list].As<std::vector<MineRecord>>())
      g_Plunder.UpdateResInfo(std::move(mine));
  if (Json info = reply["info"]) g_Plunder.UpdateResInfo(info.As<MineRecord>());

  switch (const int action = reply["Action"].As<int>()) {
    case INFO: g_ResourceLoot.BeginAnew(); break;
    case BATTLE:
      if (StageManager.CreateStage(reply["Info"], kMine, ConstantTemplate.ResPlunderStageID))
        Take(Asked(), "id", g_Plunder.BattleID);  // neither the fight nor its end names it
      break;
    case BATTLE_RET: g_ResourceTeam.CloseFor(kMineTeam); break;
    case GIVEUP: OnGivenUp(reply["id"].Int(Asked()["id"].Int()), reply["error"].Int() == 1); break;
    case GIVEUP_PERSON:
      if (Json mine = reply["info"]) OnGivenUp(mine["id"].Int(), reply["error"].Int() == 1);
      break;
    case BUY_TIME: Tell("ResourceBuyTimeSucc"); break;
    case ERROR: Tell("PLUNDER_ERROR"); break;
    case OTHER_FIGHTING: Tell("PLUNDER_FIGHT_BUSY"); break;
    case CPP: g_ResourceInfo.OnMineChanged(reply["info"]["id"].Int()); break;
    case LAYOUT:
    case BATTLE_FINISH:
    case GET_PRIZE:
    case GET_PRIZE_PERSON:
    case DETAIL_INFO:
    case DETAIL_INFO_PUBLIC:
    case MINE:
    case BATTLE_PERSON:
    case TIME_OVER: break;
    default: logerror(Format("unknown msg type[%d][%d]", type, action));
  }
}

void CMsgPlunder::OnSecond(double) {
  for (Id mine : g_Plunder.UpdateTime()) Ask(TIME_OVER, "id", mine);
}
