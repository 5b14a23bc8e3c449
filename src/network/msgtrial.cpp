#include "network/msgtrial.h"

#include "battle/fightkind.h"
#include "logic/trials.h"
#include "network/msgstage.h"

namespace {

void OnFought(bool won) {
  if (!won) return g_BattleLostPanel.Open();
  AwaitResult(g_MsgTrial.RequestTrialFightSuccess(), [](const Json& reply) {
    const Json result = reply["result"];
    g_BattleWinPanel.Open(
        {.earned = result.As<FightResult::Earnings>(), .items = result["items"].As<Items>()});
  });
}

const FightKind kTrial{.comeBack = {"ChallengePanel", "TrialPanel"}, .over = OnFought};

}  // namespace

Request& CMsgTrial::RequestTrialFight(int stage) { return Ask(ACTION_WARRIOR_TRIAL_FIGHT, "stageID", stage); }
Request& CMsgTrial::RequestTrialFightSuccess() {
  return Ask(ACTION_WARRIOR_TRIAL_FIGHT_FINISH).AnsweredBy(61, MSGTYPE::STAGE);
}
Request& CMsgTrial::RequestTrialOpen(int stage) { return Ask(ACTION_WARRIOR_TRIAL_OPEN, "stageId", stage); }
Request& CMsgTrial::RequestTrialChallenge(int type, int stage, int hours, Id hero) {
  return Ask(ACTION_WARRIOR_TRIAL_CHALLENGE, "type", type, "stageId", stage, "nhour", hours, "zhuEntry", hero)
      .AnsweredBy(ACTION_WARRIOR_TRIAL_OPEN);
}
Request& CMsgTrial::RequestTrialGetReward(int stage) {
  return Ask(ACTION_WARRIOR_TRIAL_GETPRIZE, "stageId", stage);
}

void CMsgTrial::Process(const Json& reply) {
  switch (reply["Action"].Int()) {
    case ACTION_WARRIOR_TRIALINFO: g_Trials.SetTrialData(reply["stageInfo"]); break;
    case ACTION_WARRIOR_TRIAL_FIGHT: {
      const int stage = (reply["StageID"] ? reply["StageID"] : Asked()["stageID"]).As<int>();
      if (Json record = reply["Info"]) StageManager.CreateStage(record, kTrial, stage);
      if (int success = 0; Read(reply["isSuccess"], success)) {
        g_Trials.UpdateTrialSuccess(stage, success);
        if (Json open = reply["nextOpen"])
          g_Trials.SetStageOpen(reply["nextStageid"].As<int>(), open.As<int>());
      }
      break;
    }
    case ACTION_WARRIOR_TRIAL_GETPRIZE: g_Trials.ClearTrialData(reply["stageId"].As<int>()); break;
    case ACTION_WARRIOR_TRIAL_OPEN:
      if (Json stage = reply["StageInfo"]) g_Trials.SetTrialStageData(stage, stage["triStageId"].As<int>());
      break;
  }
}
