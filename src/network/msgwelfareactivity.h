// Welfare: cards, funds and what topping up earns.
#pragma once

#include "network/message.h"

class CMsgWelfareActivity : public Message {
 public:
  CMsgWelfareActivity() : Message(MSGTYPE::WELF) {}

  Request& QuestBuyGrowthFund();

  void Process(const Json& reply) override;
  void OnSecond(double now) override;
  void OnNewDay() override;

 private:
  enum Action {
    WELFCARD_INFO = 1, WELFCARD_BUY, WELFCARD_CLAIM, SPECIAL_INFO = 11, SPECIAL_OPEN = 13, SPECIAL_CLOSE,
    GROWTH_FUND_BUY = 22, LEVEL_PARADE = 38, LEVEL_PARADE_INFO, FIGHT_PARADE, FIGHT_PARADE_INFO, VIP_SPECIAL = 55, EGG_OFF = 58,
    DISCOUNT_INFO = 65, DISCOUNT_OPEN = 67, DISCOUNT_CLOSE,
    ACTIVESOPENINFO = 104, ACTIVESOPENRANK, ACTIVITCHARGEHAPPY = 111
  };
};

inline CMsgWelfareActivity g_MsgWelfareActivity;
