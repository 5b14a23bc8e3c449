// The arena, in which players fight for the first places.
#pragma once

#include "network/message.h"

class CMsgArena : public Message {
 public:
  CMsgArena() : Message(MSGTYPE::ARENA) {}

  Request& QueryTargetMsg();    ///< whom the player may challenge
  Request& SendBattleResult();  ///< a fight was won

  void Process(const Json& reply) override;

 private:
  enum Action {
    ACTION_INFO = 1, ACTION_ATHL_TARGET, ACTION_ATHL_CD, ACTION_ATHL_BATTLE = 8, ACTION_ATHL_TARGET_DETAIL,
    ACTION_ATHL_REPORTS, ACTION_ATHL_REDPACKET, ACTION_ATHL_BATTLE_RET, ACTION_ATHL_HIS_PRIZE
  };
};

inline CMsgArena g_MsgArena;
