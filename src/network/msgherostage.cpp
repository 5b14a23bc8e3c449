#include "network/msgherostage.h"

#include "battle/fightkind.h"
#include "logic/herostage.h"
#include "logic/stages.h"
#include "ui/herostage/panelherostagewin.h"

namespace {

/// The server has two names for each.
void TakeAttempts(Json info) {
  for (const char* left : {"restTimeschall", "restchalltimes"})
    Take(info, left, g_HeroStage.m_nChallengeTimes);
  for (const char* limit : {"memchallTimesUp", "challengeuplimit"})
    Take(info, limit, g_HeroStage.m_nChallengeLimit);
  Take(info, "memoirchall_times", g_HeroStage.m_challengeBuy);
}

void OnFought(bool won) {
  if (!won) return g_BattleLostPanel.Open();
  AwaitResult(g_MsgHeroStage.RequestStageFinish(), [](const Json& reply) {
    g_PanelHeroStageWin.OpenWithData(g_Stages.currentStage, reply["result"]["items"].As<Items>());
  });
}

const FightKind kHeroStage{.comeBack = {"ChallengePanel", "HeroLifePanel", "HeroLifeStagePanel"},
                           .over = OnFought};

void OnChallenge(const Json& reply) {
  const int stage = reply["StageId"].As<int>();
  if (Json flags = reply["star"]) g_HeroStage.SetFlags(stage, flags.As<std::vector<int>>());
  TakeAttempts(reply);
  if (Json next = reply["nextStarInfo"]; next.IsObject()) g_HeroStage.Set({next.As<HeroStageRecord>()});
  StageManager.CreateStage(reply["Info"], kHeroStage, stage);
}

}  // namespace

Request& CMsgHeroStage::RequestStageChallenge(int hero, int stage) {
  return Ask(Challenge, "stageId", stage, "type", hero);
}
Request& CMsgHeroStage::RequestStageFinish() { return Ask(StageFinish); }
Request& CMsgHeroStage::RequestBuyChallengeTimes() { return Ask(BuyChallenge); }
Request& CMsgHeroStage::RequestGetStarGift(int stage) { return Ask(StarGift, "stageId", stage); }

void CMsgHeroStage::Process(const Json& reply) {
  switch (reply["Action"].Int()) {
    case Info:
      TakeAttempts(reply);
      g_HeroStage.Set(reply["stardata"].As<std::vector<HeroStageRecord>>());
      break;
    case Challenge: OnChallenge(reply); break;
    case BuyChallenge:
      if (!reply["UserInfo"]) return;
      TakeAttempts(reply["UserInfo"]);
      break;
    case StarGift:
      if (Json info = reply["Info"]) {
        HeroStageRecord record = g_HeroStage.Of(info["stageId"].As<int>());
        Take(info, "isget", record.isget);
        g_HeroStage.Set({record});
      }
      break;
  }
}

void CMsgHeroStage::OnNewDay() { g_HeroStage.m_nChallengeTimes = g_HeroStage.m_nChallengeLimit; }
