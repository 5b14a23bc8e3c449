// Rankings.
#pragma once

#include "network/message.h"

namespace MSGTYPE {
constexpr int Rank = 126;
}

class CMsgRank : public Message {
 public:
  CMsgRank() : Message(MSGTYPE::Rank) {}
  /// Asks for one of the lists of g_RankLists.
  Request& QueryList(int type);
  void Process(const Json& reply) override;

 private:
  enum Action { SINGLE = 6 };
};

inline CMsgRank g_MsgRank;
