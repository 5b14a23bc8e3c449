// The world boss, whom all players of a server fight together.
#pragma once

#include "network/message.h"

class CMsgWorldBoss : public Message {
 public:
  CMsgWorldBoss() : Message(MSGTYPE::WORLDBOSS) {}

  Request& RequestFightOver();  ///< a fight has ended, however

  void Process(const Json&) override {}

 private:
  enum Action { ACTION_FIGHT_RESULT = 20, ACTION_FIGHT_OVER = 33 };
};

inline CMsgWorldBoss g_MsgWorldBoss;
