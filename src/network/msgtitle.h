// Titles that the player gains, wears and loses.
#pragma once

#include "network/message.h"

namespace MSGTYPE {
constexpr int TITLE = 135;
}

class CMsgTitle : public Message {
 public:
  CMsgTitle() : Message(MSGTYPE::TITLE) {}

  Request& CreatePuton(int type) { return Ask(PUTON, "type", type); }
  Request& CreateTakeoff(int type) { return Ask(TAKEOFF, "type", type); }

  void Process(const Json& reply) override;
  void OnSecond(double now) override;

 private:
  enum Action { INFO = 1, PUTON, TAKEOFF, GAINED, DELETED = 6 };
};

inline CMsgTitle g_MsgTitle;
