#include "network/msgmagicschool.h"

#include "battle/fightkind.h"
#include "data/gamemessage.h"
#include "data/template/config_magic_school.h"
#include "lib/clock.h"
#include "logic/clubmgr.h"
#include "logic/counters.h"
#include "logic/hero.h"
#include "logic/magicschool.h"
#include "logic/stages.h"

namespace {

const Balance kQueue("magicqueue", g_MagicSchool.m_maxQueue);

void OnFought(bool won) {
  if (!won) return g_BattleLostPanel.Open();
  AwaitResult(g_MsgMagicSchool.RequestFightFinish(), [](const Json&) {
    // The institute is open at once, and the player reads its name.
    const int institute = g_Stages.currentStage;
    if (Research* research = g_MagicSchool.Find(institute)) research->passtime = Time.GetServerTime();
    const auto* row = FindBy<&config_magic_school::stageid>(institute);
    g_BattleWinPanel.Open({.text = row ? GameMessage("MagicBattleLabel", row->name) : ""});
  });
}

}  // namespace

const FightKind kMagicBoss{.comeBack = {"MagicAcademyPanel", "MagicProducePanel"}, .over = OnFought};

namespace {

void AddCoins(Json earned) {
  for (int coins : earned.As<std::vector<int>>()) g_ClubMgr.magicClubCoin += std::max(coins, 0);
}

/// Somebody has helped the player or another member.
void OnHelped(Json notice) {
  const int institute = notice["stageid"].As<int>();
  if (notice["uid"].Int() != g_Hero.GetID()) return g_MagicSchool.CountHelp(institute, notice["uid"].Int());
  auto help = notice.As<ReceivedHelp>();
  if (Research* research = g_MagicSchool.Find(institute)) {
    const double before = research->End();
    Take(notice, "endtime", research->endtime);
    Take(notice, "subtime", research->subtime);
    help.subtime = std::max(before - research->End(), 0.0);  // the notice has the sum of all helps
  }
  help.time = notice["ServeTime"].Number(Time.GetServerTime());
  g_MagicSchool.log.push_back(help);
}

}  // namespace

Request& CMsgMagicSchool::RequestFight(int institute) { return Ask(FIGHT, "stageID", institute); }
Request& CMsgMagicSchool::RequestFightFinish() { return Ask(FIGHT_FINISH); }

Request& CMsgMagicSchool::RequestLayerout(int institute, const std::vector<Id>& heroes) {
  return Ask(START, "stageID", institute, "teams", heroes);
}

Request& CMsgMagicSchool::RequestGetPrize(int institute) { return Ask(HARVEST, "stageID", institute); }
Request& CMsgMagicSchool::RequestUpQueue() { return Ask(BUY_QUEUE); }
Request& CMsgMagicSchool::RequestHelp(int institute) { return Ask(ASK_HELP, "stageID", institute); }
Request& CMsgMagicSchool::RequestHelpOther(const HelpRequest& request) { return Help(HELP, {request}); }

Request& CMsgMagicSchool::RequestHelpAll(const std::vector<HelpRequest>& requests) {
  return Help(HELP_ALL, requests);
}

Request& CMsgMagicSchool::RequestLog() { return Ask(LOG); }

Request& CMsgMagicSchool::Help(Action action, const std::vector<HelpRequest>& requests) {
  std::vector<int> institutes;
  std::vector<Id> players;
  for (const HelpRequest& request : requests) {
    institutes.push_back(request.stageid);
    players.push_back(request.user_id);
  }
  return Ask(action, "stageIDs", institutes, "TargetIDs", players);
}

void CMsgMagicSchool::Process(const Json& reply) {
  switch (reply["Action"].Int()) {
    case INFO:
    case LOG: g_MagicSchool.SetInfo(reply); break;
    case FIGHT: StageManager.CreateStage(reply["Info"], kMagicBoss, reply["StageID"].As<int>()); break;
    case ASK_HELP:
      if (Research* research = g_MagicSchool.Find(reply["stageID"].As<int>())) research->hadask = 1;
      break;
    case HELP: {
      const auto institutes = reply["stageIDs"].As<std::vector<int>>();
      const auto players = reply["TargetIDs"].As<std::vector<Id>>();
      for (std::size_t i = 0; i < std::min(institutes.size(), players.size()); ++i)
        g_MagicSchool.RemoveRequest(institutes[i], players[i]);
      AddCoins(reply["addclubicons"]);
      break;
    }
    case HELP_ALL:
      g_MagicSchool.requests.clear();
      AddCoins(reply["addclubicons"]);
      break;
    case HARVEST:
    case START: g_MagicSchool.SetResearch(reply["info"]); break;
    case NEW_REQUEST:
      if (reply["Info"]) g_MagicSchool.AddRequest(reply["Info"].As<HelpRequest>());
      break;
    case HELPED:
      if (reply["Info"]) OnHelped(reply["Info"]);
      break;
    case BUY_QUEUE: Tell("MagicListQuaueAddOne"); break;
    case REQUEST_GONE: g_MagicSchool.RemoveRequest(reply["stageid"].As<int>(), reply["user_id"].Int()); break;
  }
}
