#pragma once

#include "network/message.h"

class CMsgChat : public Message {
 public:
  CMsgChat() : Message(MSGTYPE::CHAT) {}

  Request& SendWorldChat(const std::string& text);

  void Process(const Json&) override {}

 private:
  enum Action { ACTION_SEND_CHAT = 2 };
  enum Type { World = 2 };
};

inline CMsgChat g_MsgChat;
