// Points for a day's activity.
#pragma once

#include "network/message.h"

class CMsgLive : public Message {
 public:
  CMsgLive() : Message(MSGTYPE::LIVE) {}

  void Process(const Json& reply) override;
  void OnNewDay() override;

 private:
  enum Action { Info = 1 };
};

inline CMsgLive g_MsgLive;
