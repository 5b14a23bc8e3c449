// The stages in which single heroes tell their stories.
#pragma once

#include "network/message.h"

class CMsgHeroStage : public Message {
 public:
  CMsgHeroStage() : Message(MSGTYPE::HEROSTAGE) {}

  Request& RequestBuyChallengeTimes();  ///< buys a challenge
  Request& RequestStageFinish();        ///< a fight was won

  void Process(const Json& reply) override;

 private:
  enum Action { StageFinish = 5, BuyChallenge = 7 };
};

inline CMsgHeroStage g_MsgHeroStage;
