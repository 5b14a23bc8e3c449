// The stages in which single heroes tell their stories.
#pragma once

#include "network/fightmessage.h"

class CMsgHeroStage : public FightMessage {
 public:
  CMsgHeroStage() : FightMessage(MSGTYPE::HEROSTAGE) {}

  void RequestBuyChallengeTimes();  ///< buys a challenge
  void RequestStageFinish();        ///< a fight was won

  void Process(const Json& reply) override;

 private:
  enum Action { StageFinish = 5, BuyChallenge = 7 };
};

inline CMsgHeroStage g_MsgHeroStage;
