// Privilege cards, packs for diamonds, and the funds. Other classes treat what else comes under this type: top-ups,
// contests and festivals.
#pragma once

#include "network/message.h"

namespace MSGTYPE {
constexpr int WELF = 144;
}

class CMsgWelfareActivity : public Message {
 public:
  CMsgWelfareActivity() : Message(MSGTYPE::WELF) {}

  /// Today's diamonds of a card, by its price.
  Request& CreateClaimAward(int card) { return Ask(WELFCARD_CLAIM, "RMB", card); }

  Request& CreateBuySpecial(int id) { return Ask(SPECIAL_BUY, "id", id).AlsoAnsweredBy(SPECIAL_INFO); }
  Request& CreateBuyDiscount(int id) { return Ask(DISCOUNT_BUY, "id", id).AlsoAnsweredBy(DISCOUNT_INFO); }

  Request& QuestBuyGrowthFund() { return Ask(GROWTH_FUND_BUY); }
  Request& QuestGetGrowthFundPrizes(int id) { return Ask(GROWTH_FUND_GET_PRIZE, "id", id); }
  Request& QuestGroupBuyAward(int pos) { return Ask(GROUP_BUYING_CLAIM, "pos", pos); }

  void Process(const Json& reply) override;
  void OnSecond(double now) override;
  void OnNewDay() override;

 private:
  enum Action {
    WELFCARD_INFO = 1,
    WELFCARD_BUY,
    WELFCARD_CLAIM,
    SPECIAL_INFO = 11,
    SPECIAL_BUY,
    SPECIAL_OPEN,
    SPECIAL_CLOSE,
    GROWTH_FUND_LOGIN = 21,
    GROWTH_FUND_BUY,
    GROWTH_FUND_GET_PRIZE,
    VIP_SPECIAL = 55,
    DISCOUNT_INFO = 65,
    DISCOUNT_BUY,
    DISCOUNT_OPEN,
    DISCOUNT_CLOSE,
    GROUP_BUYING_INFO = 92,
    GROUP_BUYING_TOTLE,
    GROUP_BUYING_CLAIM
  };
};

inline CMsgWelfareActivity g_MsgWelfareActivity;
