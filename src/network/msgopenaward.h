// Presents of the server: for each day, for levels and time, and for codes.
#pragma once

#include "network/message.h"

namespace MSGTYPE {
constexpr int OPENAWARD = 131;
}

class CMsgOpenAward : public Message {
 public:
  CMsgOpenAward() : Message(MSGTYPE::OPENAWARD) {}
  void Process(const Json& reply) override;
  void OnHour(int hour) override;
  void OnNewDay() override;

  Request& QueryInfo() { return Ask(Query_Server); }  ///< the first seven days
  Request& GetGift(int day) { return Ask(GetGiftOfDay, "day", day); }
  Request& QueryCheckInfo() { return Ask(ACTIVITY_CHECKIN); }
  Request& SendCheckInMsg() { return Ask(ACTIVITY_GET_CHECKIN).AlsoAnsweredBy(ACTIVITY_CHECKIN); }
  /// For a day that was missed.
  Request& SendRetroactiveCheckInMsg() { return Ask(ACTIVITY_GET_SUPPLY).AlsoAnsweredBy(ACTIVITY_CHECKIN); }
  Request& SendLvPrize(int gift) { return Ask(LV_PRIZE, "id", gift); }
  Request& SendGetCatPrize() { return Ask(CAT_PRIZE); }      ///< gold for nothing
  Request& SendGetHeartPrize() { return Ask(HEART_PRIZE); }  ///< heart points
  Request& SendGetGiftPackage(const std::string& code) { return Ask(GET_GIFT_PACKAGE, "giftcode", code); }

 private:
  enum Action {
    Default = 1,
    GetGiftOfDay,
    ACTIVITY_CHECKIN,
    ACTIVITY_GET_CHECKIN,
    ACTIVITY_GET_SUPPLY,
    Query_Server = 7,
    ONLINE_INFO = 10,
    LV_INFO = 12,
    LV_PRIZE,
    FRUIT_GET,
    FRUIT_SCORE,
    FRUIT_INIT,
    ONLINE_TIME,
    GET_GIFT_PACKAGE,
    OFFLINE_INFO,
    CAT_PRIZE = 21,
    HEART_PRIZE,
    FREE_INFO
  };
};

inline CMsgOpenAward g_MsgOpenAward;
