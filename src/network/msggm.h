// What a developer asks of the server. The effects come back on the messages of the features concerned.
#pragma once

#include "network/message.h"

namespace MSGTYPE {
constexpr int GM = 1001;
}

class CMsgGM : public Message {
 public:
  CMsgGM() : Message(MSGTYPE::GM) {}

  Request& Query(int action, std::int64_t value) { return Ask(action, "value", value); }
  Request& EnterStage(int stage);

  void Process(const Json&) override {}
};

inline CMsgGM g_MsgGM;
