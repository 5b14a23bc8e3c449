// News about what players do, and the red packets that they give to all.
#pragma once

#include "network/message.h"

namespace MSGTYPE {
constexpr int PYNOTE = 112;
}

class CMsgpynote : public Message {
 public:
  CMsgpynote() : Message(MSGTYPE::PYNOTE) {}

  Request& SendRobRedPacket(Id packet, Id server);

  void Process(const Json& reply) override;

 private:
  void ProcessNote(int action, const Json& reply);
};

inline CMsgpynote g_Msgpynote;
