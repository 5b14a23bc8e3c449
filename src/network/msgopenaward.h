// Presents of the server: codes that are exchanged for gifts.
#pragma once

#include "network/message.h"

class CMsgOpenAward : public Message {
 public:
  CMsgOpenAward() : Message(MSGTYPE::OPENAWARD) {}
  void Process(const Json& reply) override;

 private:
  enum Action { GET_GIFT_PACKAGE = 18 };
};

inline CMsgOpenAward g_MsgOpenAward;
