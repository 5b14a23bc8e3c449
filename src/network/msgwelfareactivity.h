// Welfare: cards, funds and what topping up earns.
#pragma once

#include "network/message.h"

class CMsgWelfareActivity : public Message {
 public:
  CMsgWelfareActivity() : Message(MSGTYPE::WELF) {}

  void QuestBuyGrowthFund();

  void Process(const Json& reply) override;

 private:
  enum Action { GROWTH_FUND_BUY = 22 };
};

inline CMsgWelfareActivity g_MsgWelfareActivity;
