// The tree that all players of a server decorate.
#pragma once

#include "network/message.h"

class CMsgChristmas : public Message {
 public:
  CMsgChristmas() : Message(MSGTYPE::CHRISTMAS) {}
  void Process(const Json& reply) override;

 private:
  enum Action { STATE = 1, USER_INFO, PROGRESS = 7, SCORE };
};

inline CMsgChristmas g_MsgChristmas;
