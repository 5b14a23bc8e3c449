// What the server tells of the player's heroes and their mechs.
#pragma once

#include "network/message.h"

class CMsgWarrior : public Message {
 public:
  CMsgWarrior() : Message(MSGTYPE::WARRIOR) {}
  void Process(const Json& reply) override;

 private:
  enum Action { ACTION_WARRIOR_TREASURE_INFO = 73 };
};

inline CMsgWarrior g_MsgWarrior;
