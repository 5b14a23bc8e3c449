// Welfare: cards, funds and what topping up earns.
#pragma once

#include "network/message.h"

class CMsgWelfareActivity : public Message {
 public:
  CMsgWelfareActivity() : Message(MSGTYPE::WELF) {}

  Request& QuestBuyGrowthFund();
  /// Today's diamonds of a card, by its price.
  Request& CreateClaimAward(int card) { return Ask(WELFCARD_CLAIM, "RMB", card); }

  // Who leads, or what the player has reached.
  Request& QuestLevelParadeInfo() { return Ask(LEVEL_PARADE_INFO); }
  Request& QuestFightParadeInfo() { return Ask(FIGHT_PARADE_INFO); }
  Request& QuestChargeParadeInfo() { return Ask(CHARGE_RANK_INFO); }
  Request& QusetConutinecharge() { return Ask(CONTINUETOP_UPINFO); }
  Request& QueryActivity(int contest) { return Ask(ACTIVESOPENASK, "activetype", contest).AnsweredBy(ACTIVESOPENRANK); }

  void Process(const Json& reply) override;
  void OnSecond(double now) override;
  void OnNewDay() override;

 private:
  enum Action {
    WELFCARD_INFO = 1, WELFCARD_BUY, WELFCARD_CLAIM, SPECIAL_INFO = 11, SPECIAL_OPEN = 13, SPECIAL_CLOSE,
    GROWTH_FUND_LOGIN = 21, GROWTH_FUND_BUY, SINGLE_CHARGE = 30, TOTAL_CHARGE = 32, CHARGE_STATUS = 36, HOLIDAY,
    LEVEL_PARADE, LEVEL_PARADE_INFO, FIGHT_PARADE, FIGHT_PARADE_INFO, FESTIVAL_LOGIN, VIP_SPECIAL = 55,
    EGG_OFF = 58, CHARGE_RANK = 63, CHARGE_RANK_INFO, DISCOUNT_INFO = 65, DISCOUNT_OPEN = 67, DISCOUNT_CLOSE, CHRISTMAS_GIFT = 72,
    CHARGE_REBATE_MAIL = 74, DIAMOND_WHEEL_INFO = 77, GROUP_BUYING_INFO = 92, GROUP_BUYING_TOTLE,
    CONTINUETOP_UPINFO = 95, CONTINUEOPEN = 98, SMASHEGGINFOLOGIN = 101, ACTIVESOPEN = 103, ACTIVESOPENINFO,
    ACTIVESOPENRANK, ACTIVESOPENASK, ACTIVITCHARGEHAPPY = 111
  };
};

inline CMsgWelfareActivity g_MsgWelfareActivity;
