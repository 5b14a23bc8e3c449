/*
 * Runs the expedition: requests go out from here, and Process keeps the replies in
 * g_ExpeditionMgr. Enter is answered by FIGHT, which creates the stage; at its end OnFought
 * reports the outcome, waits for the reply and opens the window for victory or defeat. Boxes and
 * raids are separate exchanges over the same manager.
 */
#include "network/msgexpedition.h"

#include "battle/fightkind.h"
#include "data/datadef.h"
#include "data/template/expeditionfightrewardpointtemplate.h"
#include "logic/expedition.h"
#include "logic/stages.h"
#include "logic/teams.h"
#include "ui/expedition/expeditionresult.h"

namespace {

using Gate = ExpeditionFightRewardPointTemplate;

const Gate* FindGate(int number, int difficulty) {
  return FindBy<&Gate::gates, &Gate::star>(number, difficulty);
}

/// What the gate is worth, whatever the reply says.
Items RewardOf(int stars, const Json& result) {
  // The gate is looked up by the gates passed and the stars won; the reply's items serve only if
  // there is no such row.
  const Gate* gate = FindGate(g_ExpeditionMgr.GetPassed(), stars);
  if (!gate) return result["items"].As<Items>();
  return {{ShopMoneyType::Gold, gate->gold, 0}, {ShopMoneyType::Expedition, gate->exp, 0}};
}

void OnFought(bool won) {
  // The outcome is reported first, and the window waits for the answer, since the stars come with
  // it.
  AwaitResult(g_MsgExpedition.SendBattleResult(won), [won](const Json& reply) {
    if (!won) return g_BattleLostPanel.Open();
    const int stars = reply["result"]["starlv"].As<int>();
    g_BattleWinPanel.Open({.items = RewardOf(stars, reply["result"]),
                           .page = ShowExpeditionResult(stars),
                           .holds = [] { return g_ExpeditionMgr.IsBoxReached(); }});
  });
}

const FightKind kGate{.comeBack = {"ChallengePanel", "ExpeditionPanel"}, .over = OnFought};

}  // namespace

Request& CMsgExpedition::RequestInfo() { return Ask(INFO); }

Request& CMsgExpedition::Enter(int difficulty) {
  TeamLayout heroes = g_Teams.GetTeamByIndex(1);
  // The server gets exactly kTeamSlots places, whatever length the main team has. The change is
  // made to a copy.
  heroes.resize(kTeamSlots);
  return Ask(ENTER, "guanka", g_ExpeditionMgr.LatticeIndex, "diff", difficulty, "warids", heroes)
      .AnsweredBy(FIGHT);
}

Request& CMsgExpedition::SendBattleResult(bool won) { return Ask(won ? BATTLE_WIN : BATTLE_LOST); }

Request& CMsgExpedition::Retry() { return Ask(RETRY); }

// The next opening's number: after 0 it asks for 1. The reply's "times" goes into mPrizeTime, so
// the next call counts on from there until CLOSE_BOX sets it to 0.
Request& CMsgExpedition::OpenBox() { return Ask(OPEN_BOX, "times", g_ExpeditionMgr.mPrizeTime + 1); }

Request& CMsgExpedition::CloseBox() { return Ask(CLOSE_BOX); }

Request& CMsgExpedition::ChooseBuffs(const std::vector<int>& buffs) { return Ask(BUFF, "type", buffs); }

Request& CMsgExpedition::Raid(std::optional<bool> choosesBuffs) {
  // Three cases: no value leaves "auto_buff" out, false sends 0 and true sends 1.
  Request& request = choosesBuffs ? Ask(RAID, "auto_buff", int(*choosesBuffs)) : Ask(RAID);
  return request.Then([] { UIUtility::ShowPanel("ExpeditionRaidNewPanel"); });
}

Request& CMsgExpedition::BuyRaidBox(int reward) { return Ask(RAID_BOX, "id", reward); }

Request& CMsgExpedition::BuyRaidBoxes() { return Ask(RAID_BOX); }

void CMsgExpedition::Process(const Json& reply) {
  using Prizes = std::map<int, CExpeditionMgr::Prize>;
  switch (reply["Action"].Int()) {
    case INFO: g_ExpeditionMgr.SetInfo(reply["info"]); break;
    case FIGHT: {
      // Gate and difficulty are read from the request that this answers. Without a row the stage
      // is currentStage.
      const Gate* gate = FindGate(Asked()["guanka"].As<int>(), Asked()["diff"].As<int>());
      StageManager.CreateStage(reply["Info"], kGate, gate ? gate->idstage : g_Stages.currentStage);
      break;
    }
    case BATTLE_LOST: g_ExpeditionMgr.isFail = true; break;
    case OPEN_BOX:
      g_ExpeditionMgr.boxItems = reply["items"].As<Items>();
      Take(reply, "times", g_ExpeditionMgr.mPrizeTime);
      Take(reply, "boxstars", g_ExpeditionMgr.curBoxStars);
      break;
    case CLOSE_BOX: g_ExpeditionMgr.mPrizeTime = 0; break;
    // A raid's answer brings the boxes as well, so it goes on into the next case.
    case RAID: g_ExpeditionMgr.raidPrizes = reply["prize"].As<Prizes>(); [[fallthrough]];
    case RAID_BOX: Take(reply, "treasure", g_ExpeditionMgr.raidBoxes); break;
  }
}
