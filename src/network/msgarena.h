// The arena, in which players fight for the first places.
#pragma once

#include "network/message.h"

namespace MSGTYPE {
constexpr int ARENA = 120;
}

class CMsgArena : public Message {
 public:
  CMsgArena() : Message(MSGTYPE::ARENA) {}

  Request& QueryTargetMsg();    ///< whom the player may challenge
  Request& SendBattleResult();  ///< a fight was won
  Request& SendClearCDMsg();    ///< pays to fight again at once
  /// What there is to know of an opponent before a fight, and the fight itself.
  Request& QueryTargetDetailMsg(Id opponent, int rank);
  Request& SendBattleMsg(Id opponent, int rank);
  Request& QueryArenaReportsMsg(Id known);  ///< fights since that report
  Request& SendRedPacketMsg();              ///< hands out yesterday's red packets
  Request& QueryGetHisPrize(int pos);       ///< claims what the best rank ever has earned

  void Process(const Json& reply) override;

 private:
  enum Action {
    ACTION_INFO = 1,
    ACTION_ATHL_TARGET,
    ACTION_ATHL_CD,
    ACTION_CLEAR_CD = 5,
    ACTION_ATHL_BATTLE = 8,
    ACTION_ATHL_TARGET_DETAIL,
    ACTION_ATHL_REPORTS,
    ACTION_ATHL_REDPACKET,
    ACTION_ATHL_BATTLE_RET,
    ACTION_ATHL_HIS_PRIZE
  };
};

inline CMsgArena g_MsgArena;
