#include "network/msgchat.h"

void CMsgChat::SendWorldChat(const std::string& text) {
  Begin(ACTION_SEND_CHAT).append("type", int(World)).append("message", text);
  SendMsg();
}
