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
  enum Action {
    ACTION_INFO = 1, ACTION_ATHL_TARGET, ACTION_ATHL_CD, ACTION_ATHL_BATTLE = 8, ACTION_ATHL_TARGET_DETAIL,
    ACTION_ATHL_REPORTS, ACTION_ATHL_REDPACKET, ACTION_ATHL_BATTLE_RET, ACTION_ATHL_HIS_PRIZE
  };
};

inline CMsgArena g_MsgArena;
