// What all achievements together have earned.
#pragma once

#include "network/message.h"

class CMsgAchievement : public Message {
 public:
  CMsgAchievement() : Message(MSGTYPE::ACHIEVEMENT) {}

  void Process(const Json& reply) override;

 private:
  enum Action { Info = 10 };
};

inline CMsgAchievement g_MsgAchievement;
