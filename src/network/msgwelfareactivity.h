// Welfare: cards, funds and what topping up earns.
#pragma once

#include "network/message.h"

namespace MSGTYPE { constexpr int WELF = 144; }

class CMsgWelfareActivity : public Message {
 public:
  CMsgWelfareActivity() : Message(MSGTYPE::WELF) {}

  Request& QuestBuyGrowthFund();
  Request& QuestGetGrowthFundPrizes(int id) { return Ask(GROWTH_FUND_GET_PRIZE, "id", id); }
  Request& QuestGroupBuyAward(int pos) { return Ask(GROUP_BUYING_CLAIM, "pos", pos); }

  // Rewards for what was topped up, by their yuan.
  Request& CreateClaimSingleChargeAward(int rmb) { return Ask(SINGLE_CHARGE_CLAIM, "type", rmb).AlsoAnsweredBy(SINGLE_CHARGE); }
  Request& CreateClaimTotalChargeAward(int rmb) { return Ask(TOTAL_CHARGE_CLAIM, "type", rmb).AlsoAnsweredBy(TOTAL_CHARGE); }
  Request& CreateClaimHolidayChargeAward(int rmb) { return Ask(HOLIDAY, "type", rmb); }
  Request& QuestChargeStatus(int rmb) { return Ask(CHARGE_STATUS, "type", rmb); }
  Request& QuestGetFestivalPrizes(int day) { return Ask(FESTIVAL_PRIZE, "day", day).AlsoAnsweredBy(FESTIVAL_LOGIN); }
  Request& QusetConutinechargeDaily() { return Ask(CONTINUE_DAILY).AlsoAnsweredBy(CONTINUETOP_UPINFO); }
  Request& QusetConutinechargeBox(int days) { return Ask(CONTINUE_BOX, "days", days).AlsoAnsweredBy(CONTINUETOP_UPINFO); }

  // Packs for diamonds.
  Request& CreateBuySpecial(int id) { return Ask(SPECIAL_BUY, "id", id).AlsoAnsweredBy(SPECIAL_INFO); }
  Request& CreateBuyDiscount(int id) { return Ask(DISCOUNT_BUY, "id", id).AlsoAnsweredBy(DISCOUNT_INFO); }

  /// Today's diamonds of a card, by its price.
  Request& CreateClaimAward(int card) { return Ask(WELFCARD_CLAIM, "RMB", card); }

  // Who leads, or what the player has reached.
  Request& QuestLevelParadeInfo() { return Ask(LEVEL_PARADE_INFO); }
  Request& QuestFightParadeInfo() { return Ask(FIGHT_PARADE_INFO); }
  Request& QuestChargeParadeInfo() { return Ask(CHARGE_RANK_INFO); }
  Request& QusetConutinecharge() { return Ask(CONTINUETOP_UPINFO); }
  Request& QueryActivity(int contest) { return Ask(ACTIVESOPENASK, "activetype", contest).AnsweredBy(ACTIVESOPENRANK); }

  /// A step's reward; the server tells with the contest's record what has been claimed.
  Request& QueryActivityGetAward(std::int64_t score, int contest) {
    return Ask(ACTIVITYQUESTGET, "activetype", contest, "score", score)
        .AnsweredBy(ACTIVITYQUESTGET)
        .AnsweredBy(ACTIVESOPENINFO);
  }

  // Draws, and what a holiday exchanges.
  Request& QuestDiamondWheel() { return Ask(DIAMOND_WHEEL_RUN); }
  Request& QueryPlayEgg(int pos) { return Ask(SMASH_EGG, "pos", pos); }
  Request& QuestChristmasGift(int pos) { return Ask(EXCHANGE, "pos", pos).AlsoAnsweredBy(CHRISTMAS_GIFT); }

  void Process(const Json& reply) override;
  void OnSecond(double now) override;
  void OnNewDay() override;

 private:
  static void ProcessOffers(const Json& reply);    ///< cards, packs and the fund
  static void ProcessCharges(const Json& reply);   ///< what topping up brings
  static void ProcessContests(const Json& reply);  ///< and rankings
  static void ProcessDraws(const Json& reply);     ///< the wheel and the eggs, and what holidays bring

  enum Action {
    WELFCARD_INFO = 1, WELFCARD_BUY, WELFCARD_CLAIM, SPECIAL_INFO = 11, SPECIAL_BUY, SPECIAL_OPEN, SPECIAL_CLOSE,
    GROWTH_FUND_LOGIN = 21, GROWTH_FUND_BUY, GROWTH_FUND_GET_PRIZE, SINGLE_CHARGE = 30, SINGLE_CHARGE_CLAIM,
    TOTAL_CHARGE, TOTAL_CHARGE_CLAIM, CHARGE_STATUS = 36, HOLIDAY,
    LEVEL_PARADE, LEVEL_PARADE_INFO, FIGHT_PARADE, FIGHT_PARADE_INFO, FESTIVAL_LOGIN, FESTIVAL_PRIZE,
    VIP_SPECIAL = 55, DIAMOND_TOTAL, EGG_OFF = 58, CHARGE_RANK = 63, CHARGE_RANK_INFO, DISCOUNT_INFO, DISCOUNT_BUY, DISCOUNT_OPEN, DISCOUNT_CLOSE,
    CHRISTMAS_GIFT = 72, EXCHANGE, CHARGE_REBATE_MAIL, DIAMOND_WHEEL_INFO = 77, DIAMOND_WHEEL_RUN,
    DIAMOND_WHEEL_WIN = 84, DIAMOND_WHEEL_WINS, GROUP_BUYING_INFO = 92, GROUP_BUYING_TOTLE, GROUP_BUYING_CLAIM,
    CONTINUETOP_UPINFO, CONTINUE_DAILY, CONTINUE_BOX, CONTINUEOPEN, HAMMERS, EGG_NOTICES, SMASHEGGINFOLOGIN, SMASH_EGG,
    ACTIVESOPEN, ACTIVESOPENINFO, ACTIVESOPENRANK, ACTIVESOPENASK, ACTIVITYQUESTGET, ACTIVITCHARGEHAPPY = 111
  };
};

inline CMsgWelfareActivity g_MsgWelfareActivity;
