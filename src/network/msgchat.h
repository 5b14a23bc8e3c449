// What players say: to all, and on the map of the club war.
#pragma once

#include "network/message.h"

namespace MSGTYPE {
constexpr int CHAT = 1004;
}

class CMsgChat : public Message {
 public:
  CMsgChat() : Message(MSGTYPE::CHAT) {}

  Request& SendWorldChat(const std::string& text);
  Request& SendClubWarChat(const std::string& text);

  void Process(const Json& reply) override;

 private:
  enum Action { ACTION_SEND_CHAT = 2 };
  enum Type { World = 2, ClubWar };
};

inline CMsgChat g_MsgChat;
