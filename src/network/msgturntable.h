// The lucky turntable. The server tells of it when it likes; nobody asks for that.
#pragma once

#include "network/message.h"

namespace MSGTYPE {
constexpr int TURNTABLE = 141;
}

class CMsgTurntable : public Message {
 public:
  CMsgTurntable() : Message(MSGTYPE::TURNTABLE) {}
  void Process(const Json& reply) override;

  /// Once or ten times. The answer names the cell on which the arrow stops.
  Request& Turn(int times, int id) { return Ask(TURN, "times", times, "id", id); }
  Request& QuestTresure(int id, int box) { return Ask(TREASURE, "pos", box, "id", id); }

 private:
  enum Action { BASE_A = 1, LOG, BASE_C, TURN, TREASURE, UPDATE_LOG = 12, ABORT = 14 };
};

inline CMsgTurntable g_MsgTurntable;
