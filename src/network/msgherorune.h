// The runes that heroes wear.
#pragma once

#include "network/message.h"

class CMsgHeroRune : public Message {
 public:
  CMsgHeroRune() : Message(MSGTYPE::HERORUNE) {}

  void Process(const Json& reply) override;

 private:
  enum Action { ACTION_BAG = 1, ACTION_UPDATE = 7 };
};

inline CMsgHeroRune g_MsgHeroRune;
