// What is drawn for diamonds and hammers, what a holiday gives and exchanges, and the days on which heroes are drawn at
// a discount.
#pragma once

#include "network/msgwelfareactivity.h"

class CMsgFestival : public Message {
 public:
  CMsgFestival()
      : Message(MSGTYPE::WELF, {FESTIVAL_LOGIN, FESTIVAL_PRIZE, EGG_OFF, CHRISTMAS_GIFT, EXCHANGE,
                                DIAMOND_WHEEL_INFO, DIAMOND_WHEEL_RUN, DIAMOND_WHEEL_WIN, DIAMOND_WHEEL_WINS,
                                HAMMERS, EGG_NOTICES, SMASHEGGINFOLOGIN, SMASH_EGG}) {}

  Request& QuestDiamondWheel() { return Ask(DIAMOND_WHEEL_RUN); }
  Request& QueryPlayEgg(int pos) { return Ask(SMASH_EGG, "pos", pos); }
  Request& QuestGetFestivalPrizes(int day) {
    return Ask(FESTIVAL_PRIZE, "day", day).AlsoAnsweredBy(FESTIVAL_LOGIN);
  }
  Request& QuestChristmasGift(int pos) { return Ask(EXCHANGE, "pos", pos).AlsoAnsweredBy(CHRISTMAS_GIFT); }

  void Process(const Json& reply) override;
  void OnSecond(double now) override;
  void OnNewDay() override;

 private:
  enum Action {
    FESTIVAL_LOGIN = 42,
    FESTIVAL_PRIZE,
    EGG_OFF = 58,
    CHRISTMAS_GIFT = 72,
    EXCHANGE,
    DIAMOND_WHEEL_INFO = 77,
    DIAMOND_WHEEL_RUN,
    DIAMOND_WHEEL_WIN = 84,
    DIAMOND_WHEEL_WINS,
    HAMMERS = 99,
    EGG_NOTICES,
    SMASHEGGINFOLOGIN,
    SMASH_EGG
  };
};

inline CMsgFestival g_MsgFestival;
