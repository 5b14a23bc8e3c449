// The ladder.
#pragma once

#include "network/message.h"

class CMsgPk : public Message {
 public:
  CMsgPk() : Message(MSGTYPE::PK) {}

  void QueryBuyMatch();  ///< buys a match

  void Process(const Json& reply) override;

 private:
  enum Action { ACTION_MATCHINGCOUNT = 19 };
};

inline CMsgPk g_MsgPk;
