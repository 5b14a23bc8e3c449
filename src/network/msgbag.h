// The bag, and what it gains and loses.
#pragma once

#include "network/message.h"

class CMsgBag : public Message {
 public:
  CMsgBag() : Message(MSGTYPE::BAG) {}

  void Process(const Json& reply) override;

 private:
  enum Action { BAGINFO = 1, UPDATE };
};

inline CMsgBag g_MsgBag;
