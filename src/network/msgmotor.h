// Motorcycle runs.
#pragma once

#include "network/message.h"

class CMsgMotor : public Message {
 public:
  CMsgMotor() : Message(MSGTYPE::MOTOR) {}
  void Process(const Json&) override {}
};

inline CMsgMotor g_MsgMotor;
