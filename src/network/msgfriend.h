// Other players, who can be looked at.
#pragma once

#include "host/calls.h"
#include "network/message.h"

namespace MSGTYPE {
constexpr int FRIEND = 114;
}

class CMsgFriend : public Message {
 public:
  CMsgFriend() : Message(MSGTYPE::FRIEND) {}

  /// His card opens when the server has answered. Without a server he plays on the player's own.
  Request& RequestPlayerInfo(Id player, std::optional<Id> server = {});
  CALLS(CMsgFriend, RequestPlayerInfo)

  void Process(const Json& reply) override;

 private:
  enum Action { PlayerInfo = 15 };
};

inline CMsgFriend g_MsgFriend;
