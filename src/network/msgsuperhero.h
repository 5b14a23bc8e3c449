// The favour of the three heroes of an event.
#pragma once

#include "network/message.h"

namespace MSGTYPE {
constexpr int SUPERHERO = 166;
}

class CMsgSuperHero : public Message {
 public:
  CMsgSuperHero() : Message(MSGTYPE::SUPERHERO) {}
  void Process(const Json& reply) override;

  /// Gives that hero a gift.
  Request& QueryGetFeelValus(int sign) { return Ask(GetFeelValus, "sign", sign); }
  /// Takes what is in one of his boxes.
  Request& QueryGetRewards(int sign, int pos) { return Ask(GetRewards, "sign", sign, "pos", pos); }

 private:
  enum Action { LoginInfo = 1, GetFeelValus, GetRewards, OpenOrClose };
};

inline CMsgSuperHero g_MsgSuperHero;
