// The arena, in which players fight for the first places.
#pragma once

#include "network/fightmessage.h"

class CMsgArena : public FightMessage {
 public:
  CMsgArena() : FightMessage(MSGTYPE::ARENA) {}

  void QueryTargetMsg();    ///< whom the player may challenge
  void SendBattleResult();  ///< a fight was won

  void Process(const Json& reply) override;

 private:
  enum Action { ACTION_ATHL_TARGET = 2, ACTION_ATHL_BATTLE = 8, ACTION_ATHL_BATTLE_RET = 12 };
};

inline CMsgArena g_MsgArena;
