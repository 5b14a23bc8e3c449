// Welfare: cards, funds and what topping up earns.
#pragma once

#include "network/message.h"

class CMsgWelfareActivity : public Message {
 public:
  CMsgWelfareActivity() : Message(MSGTYPE::WELF) {}

  Request& QuestBuyGrowthFund();

  void Process(const Json& reply) override;
  void OnSecond(double now) override;

 private:
  enum Action {
    GROWTH_FUND_BUY = 22, LEVEL_PARADE = 38, LEVEL_PARADE_INFO, FIGHT_PARADE, FIGHT_PARADE_INFO, EGG_OFF = 58,
    ACTIVESOPENINFO = 104, ACTIVESOPENRANK, ACTIVITCHARGEHAPPY = 111
  };
};

inline CMsgWelfareActivity g_MsgWelfareActivity;
