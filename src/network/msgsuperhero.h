// The favour of the three heroes of an event.
#pragma once

#include "network/message.h"

class CMsgSuperHero : public Message {
 public:
  CMsgSuperHero() : Message(MSGTYPE::SUPERHERO) {}
  void Process(const Json& reply) override;

 private:
  enum Action { LoginInfo = 1, GetFeelValus, GetRewards, OpenOrClose };
};

inline CMsgSuperHero g_MsgSuperHero;
