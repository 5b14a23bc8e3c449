/*
 * Plays the arena over the network: requests name an action, and Process writes what comes back
 * into g_Arena. An ACTION_ATHL_BATTLE reply creates the stage with kArena, which carries OnFought
 * for the end of the fight. A win is reported to the server and shown with the rewards from its
 * answer; a loss only opens its panel.
 */
#include "network/msgarena.h"

#include "battle/fightkind.h"
#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "logic/arena.h"
#include "ui/arena/panelarena.h"

namespace {

void TakeCd(Json seconds) {
  // What cannot be read as a number leaves the cooldown alone, while a 0 is passed on like any
  // other value.
  if (double left = 0; Read(seconds, left)) g_Arena.SetArenaCd(left);
}

void OnFought(bool won) {
  if (!won) return g_BattleLostPanel.Open();
  // The panel waits for the answer because the items are in it; the rank is the one g_Arena holds
  // by then.
  AwaitResult(g_MsgArena.SendBattleResult(), [](const Json& reply) {
    g_BattleWinPanel.Open({.line = GameMessage("Arena_RankLabel", g_Arena.rank),
                           .items = reply["result"]["items"].As<Items>()});
  });
}

const FightKind kArena{
    .comeBack = {"AthleticsPanel"},
    .shown = {"MainCityPanel", "AthleticsPanel"},
    .isAnnounced = true,
    .over = OnFought,
    .askAnew = [] { g_ArenaPanel.Enter(); },
};

}  // namespace

Request& CMsgArena::QueryTargetMsg() { return Ask(ACTION_ATHL_TARGET); }

Request& CMsgArena::SendBattleResult() { return Ask(ACTION_ATHL_BATTLE_RET, "win", 1); }

/// What the server tells is that there is nothing left to wait for.
Request& CMsgArena::SendClearCDMsg() {
  // An ACTION_ATHL_TARGET reply without "cd" does not settle this request, so a list of opponents
  // that was asked for earlier is passed over. One that has "cd" settles it, as does the answer to
  // the clearing itself.
  return Ask(ACTION_CLEAR_CD)
      .AlsoAnsweredBy(ACTION_ATHL_CD)
      .AlsoAnsweredBy(ACTION_ATHL_TARGET)
      .AnsweredIf([](const Json& reply) { return reply["Action"].Int() == ACTION_CLEAR_CD || reply["cd"]; });
}

Request& CMsgArena::QueryTargetDetailMsg(Id opponent, int rank) {
  return Ask(ACTION_ATHL_TARGET_DETAIL, "targetid", opponent, "rank", rank);
}

Request& CMsgArena::SendBattleMsg(Id opponent, int rank) {
  return Ask(ACTION_ATHL_BATTLE, "targetid", opponent, "rank", rank);
}

Request& CMsgArena::QueryArenaReportsMsg(Id known) { return Ask(ACTION_ATHL_REPORTS, "maxid", known); }

Request& CMsgArena::SendRedPacketMsg() { return Ask(ACTION_ATHL_REDPACKET); }

Request& CMsgArena::QueryGetHisPrize(int pos) { return Ask(ACTION_ATHL_HIS_PRIZE, "pos", pos); }

void CMsgArena::Process(const Json& reply) {
  Json info = reply["info"];
  switch (reply["Action"].Int()) {
    case ACTION_INFO:
      Take(info, "rank", g_Arena.rank);
      Take(info, "hisRank", g_Arena.hisRank);
      Take(info, "yesterdayRank", g_Arena.yesterdayRank);
      Take(info, "HisPrize", g_Arena.hisPrize);
      TakeCd(info["cdtime"]);
      break;
    case ACTION_ATHL_TARGET:
      Take(reply, "info", g_Arena.arenaTarget);
      // The cooldown stands beside "info" as "cd" here, not inside it as "cdtime" like in
      // ACTION_INFO.
      TakeCd(reply["cd"]);
      break;
    case ACTION_ATHL_CD: TakeCd(reply["cd"]); break;
    case ACTION_ATHL_TARGET_DETAIL: g_Arena.SetEnemyArenaData(reply); break;
    case ACTION_ATHL_REPORTS:
      g_Arena.SetArenaReportData(reply["list"].As<std::vector<ArenaReportRecord>>());
      break;
    case ACTION_ATHL_REDPACKET: g_Arena.yesterdayRank = 0; break;
    case ACTION_ATHL_HIS_PRIZE: g_Arena.hisPrize.insert(reply["pos"].As<int>()); break;
    case ACTION_ATHL_BATTLE:
      StageManager.CreateStage(reply["Info"], kArena, ConstantTemplate.ArenaStage);
      break;
  }
}
