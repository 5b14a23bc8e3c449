// Draws of heroes.
#pragma once

#include "network/message.h"

class CMsgEgg : public Message {
 public:
  CMsgEgg() : Message(MSGTYPE::EGG) {}
  void OnNewDay() override;
  void Process(const Json& reply) override;

 private:
  enum Action { TIME = 1 };
};

inline CMsgEgg g_MsgEgg;
