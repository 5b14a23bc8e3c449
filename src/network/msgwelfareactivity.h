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
    GROWTH_FUND_LOGIN = 21, GROWTH_FUND_BUY, SINGLE_CHARGE = 30, TOTAL_CHARGE = 32, CHARGE_STATUS = 36, HOLIDAY,
    LEVEL_PARADE, LEVEL_PARADE_INFO, FIGHT_PARADE, FIGHT_PARADE_INFO, FESTIVAL_LOGIN, VIP_SPECIAL = 55,
    EGG_OFF = 58, CHARGE_RANK = 63, DISCOUNT_INFO = 65, DISCOUNT_OPEN = 67, DISCOUNT_CLOSE, CHRISTMAS_GIFT = 72,
    CHARGE_REBATE_MAIL = 74, DIAMOND_WHEEL_INFO = 77, GROUP_BUYING_INFO = 92, GROUP_BUYING_TOTLE,
    CONTINUETOP_UPINFO = 95, CONTINUEOPEN = 98, SMASHEGGINFOLOGIN = 101, ACTIVESOPEN = 103, ACTIVESOPENINFO,
    ACTIVESOPENRANK, ACTIVITCHARGEHAPPY = 111
  };
};

inline CMsgWelfareActivity g_MsgWelfareActivity;
