// The ladder.
#pragma once

#include "network/fightmessage.h"

class CMsgPk : public FightMessage {
 public:
  CMsgPk() : FightMessage(MSGTYPE::PK) {}

  void QueryBuyMatch();        ///< buys a match
  void QueryResult(bool won);  ///< what a fight has changed

  void Process(const Json& reply) override;

 private:
  enum Action { ACTION_MATCHINGCOUNT = 19, ACTION_RESULT = 20 };
};

inline CMsgPk g_MsgPk;
