// The ladder.
#pragma once

#include "network/message.h"

class CMsgPk : public Message {
 public:
  CMsgPk() : Message(MSGTYPE::PK) {}

  Request& QueryBuyMatch();        ///< buys a match
  Request& QueryResult(bool won);  ///< what a fight has changed

  void Process(const Json& reply) override;

 private:
  enum Action { ACTION_MATCHINGCOUNT = 19, ACTION_RESULT = 20 };
};

inline CMsgPk g_MsgPk;
