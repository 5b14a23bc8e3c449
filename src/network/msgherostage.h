// The stages in which single heroes tell their stories.
#pragma once

#include "network/message.h"

class CMsgHeroStage : public Message {
 public:
  CMsgHeroStage() : Message(MSGTYPE::HEROSTAGE) {}

  void RequestBuyChallengeTimes();  ///< buys a challenge

  void Process(const Json& reply) override;

 private:
  enum Action { BuyChallenge = 7 };
};

inline CMsgHeroStage g_MsgHeroStage;
