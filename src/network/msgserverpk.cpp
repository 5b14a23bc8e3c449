#include "network/msgserverpk.h"

#include <algorithm>

#include "battle/fightkind.h"
#include "data/constanttemplate.h"
#include "host/panels.h"
#include "logic/crossserverpk.h"

namespace {

CCrossServerPk& model = g_CrossServerPK;

/// With the first call for players a new tournament begins.
void OnPhase(Json info) {
  if (info["apply"].Bool()) {
    model.isSignUp = false;
    model.allowBet.clear();
    model.isBetArray.clear();
    model.rankInfos = {.curRank = model.rankInfos.curRank};
    model.betInfos = {};
    model.allowSignUp = true;
  } else {
    model.UpdateAllowInfo(info);
  }
}

/// A match and the bets on it go with their round.
void CloseWithoutPairs() {
  if (!model.rankInfos.groupInfo.empty()) return;
  for (const char* window : {"ServerPkFightInfoPanel", "ServerPkGuessPanel"}) UIUtility::HidePanel(window);
}

const FightKind kReplay{
    .comeBack = {"AthleticsPanel", "ServerPkPanel", "ServerPkRacePanel", "ServerPkFightInfoPanel"}};

}  // namespace

Request& CMsgServerPK::RequestPkRankInfo(int round) { return Ask(SERVER_PK_RANK_INFO, "Rank", round); }

Request& CMsgServerPK::RequestSignUp() { return Ask(SERVER_PK_APPLE); }

Request& CMsgServerPK::RequestGuess(int round, Id player, int stake) {
  return Ask(SERVER_PK_BET, "rank", round, "targetid", player, "pos", stake);
}

Request& CMsgServerPK::RequestPkReport() { return Ask(SERVER_PK_REPORT); }

Request& CMsgServerPK::RequestFight(Id fight) { return Ask(SERVER_PK_FIGHT, "id", fight); }

Request& CMsgServerPK::RequestPkRank() { return Ask(SERVER_PK_RANK); }

Request& CMsgServerPK::RequestPointRaceRank() { return Ask(SERVER_PK_POINTRACE_RANK); }

Request& CMsgServerPK::RequestBetInfo(int round) { return Ask(SERVER_PK_BET_INFO, "rank", round); }

Request& CMsgServerPK::RequestRankReport(int round, Id left, Id right) {
  return Ask(SERVER_PK_RANK_REPORT, "Rank", round, "idOne", left, "idTwo", right);
}

void CMsgServerPK::Process(const Json& reply) {
  switch (reply["Action"].Int()) {
    case SERVER_PK_RANK_INFO: model.SetRankInfo(reply); break;
    case SERVER_PK_APPLE: model.isSignUp = true; break;
    case SERVER_PK_BET:
      model.PlaceBet(reply["rank"].As<int>(), reply["targetid"].Int(), reply["pos"].As<int>());
      break;
    case SERVER_PK_REPORT:
      model.pkRankBattleInfo = reply["info"].As<std::vector<ServerPkReport>>();
      std::ranges::reverse(model.pkRankBattleInfo);
      break;
    case SERVER_PK_FIGHT:
      if (Json record = reply["PlayBack"])
        StageManager.CreateStage(record, kReplay, ConstantTemplate.ServerPKStageId);
      break;
    case SERVER_PK_RANK: model.rankAllBatleInfo = reply["info"].As<std::map<int, ServerPkTopRecord>>(); break;
    case SERVER_PK_LOGIN: model.UpdateAllowInfo(reply["info"]); break;
    case SERVER_PK_POINTRACE_RANK:
      model.pointRaceRankInfo = reply["ranks"].As<std::map<int, ServerPkPointRaceEntry>>();
      model.myPointRaceRank = reply["cur_rank"].As<int>();
      model.myPointRaceScore = reply["cur_score"].Int();
      break;
    case SERVER_PK_BET_INFO: model.SetBetInfo(reply); break;
    case SERVER_PK_RANK_INFO_CPP:
      model.UpdateRankInfo(reply);
      CloseWithoutPairs();
      break;
    case SERVER_PK_ALLOW_CPP:
      if (reply["info"]) OnPhase(reply["info"]);
      CloseWithoutPairs();
      break;
    case SERVER_PK_BET_CPP: model.UpdateBetInfo(reply); break;
  }
}
