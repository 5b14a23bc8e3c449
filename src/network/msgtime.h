// What the server pushes as its day goes on.
#pragma once

#include "network/message.h"

namespace MSGTYPE {
constexpr int TIME = 121;
}

class CMsgTime : public Message {
 public:
  CMsgTime() : Message(MSGTYPE::TIME) {}
  void Process(const Json& reply) override;

 private:
  enum Action { TIME = 1, Fruit = 4, Reset = 5, ServerTime = 6 };
};

inline CMsgTime g_MsgTime;
