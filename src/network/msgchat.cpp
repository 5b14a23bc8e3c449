#include "network/msgchat.h"

Request& CMsgChat::SendWorldChat(const std::string& text) {
  return Ask(ACTION_SEND_CHAT, "type", int(World), "message", text);
}
