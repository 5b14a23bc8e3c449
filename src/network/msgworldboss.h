// The world boss, whom all players of a server fight together.
#pragma once

#include "network/fightmessage.h"

class CMsgWorldBoss : public FightMessage {
 public:
  CMsgWorldBoss() : FightMessage(MSGTYPE::WORLDBOSS) {}

  void RequestFightOver();  ///< a fight has ended, however

  void Process(const Json&) override {}

 private:
  enum Action { ACTION_FIGHT_OVER = 33 };
};

inline CMsgWorldBoss g_MsgWorldBoss;
