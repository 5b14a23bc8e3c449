// Presents of the server: for each day, for levels and time, and for codes.
#pragma once

#include "network/message.h"

class CMsgOpenAward : public Message {
 public:
  CMsgOpenAward() : Message(MSGTYPE::OPENAWARD) {}
  void Process(const Json& reply) override;
  void OnHour(int hour) override;
  void OnNewDay() override;

 private:
  enum Action {
    Default = 1, GetGift, ACTIVITY_CHECKIN, ONLINE_INFO = 10, LV_INFO = 12, FRUIT_GET = 14, FRUIT_SCORE,
    FRUIT_INIT, ONLINE_TIME, GET_GIFT_PACKAGE, OFFLINE_INFO, CAT_PRIZE = 21, HEART_PRIZE, FREE_INFO
  };
};

inline CMsgOpenAward g_MsgOpenAward;
