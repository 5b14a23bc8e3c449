// The bag, and what it gains and loses.
#pragma once

#include "network/message.h"

class CMsgBag : public Message {
 public:
  CMsgBag() : Message(MSGTYPE::BAG) {}

  void UseItem(Id item, int count = 1);

  void Process(const Json& reply) override;
  void OnRefused(int action) override;

 private:
  enum Action { BAGINFO = 1, UPDATE, USEITEM = 7, BAGCAPACITYDATA = 21 };
};

inline CMsgBag g_MsgBag;
