// The tournament of all servers.
#pragma once

#include "network/message.h"

namespace MSGTYPE {
constexpr int SERVERPK = 167;
}

class CMsgServerPK : public Message {
 public:
  CMsgServerPK() : Message(MSGTYPE::SERVERPK) {}

  Request& RequestPkRankInfo(int round);  ///< its pairs
  Request& RequestSignUp();
  Request& RequestGuess(int round, Id player, int stake);  ///< bets on him
  Request& RequestPkReport();                              ///< the player's own fights
  Request& RequestFight(Id fight);                         ///< shows one again
  Request& RequestPkRank();                                ///< how the last tournament ended
  Request& RequestPointRaceRank();
  Request& RequestBetInfo(int round);
  Request& RequestRankReport(int round, Id left, Id right);  ///< the match of a pair

  void Process(const Json& reply) override;

 private:
  enum Action {
    SERVER_PK_RANK_INFO = 2,
    SERVER_PK_APPLE,
    SERVER_PK_BET,
    SERVER_PK_REPORT,
    SERVER_PK_FIGHT,
    SERVER_PK_RANK,
    SERVER_PK_LOGIN = 10,
    SERVER_PK_POINTRACE_RANK,
    SERVER_PK_BET_INFO,
    SERVER_PK_RANK_REPORT,
    SERVER_PK_RANK_INFO_CPP,
    SERVER_PK_ALLOW_CPP = 19,
    SERVER_PK_BET_CPP
  };
};

inline CMsgServerPK g_MsgServerPK;
