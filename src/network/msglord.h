// The lords whom players fight together.
#pragma once

#include "network/message.h"

class CMsgLord : public Message {
 public:
  CMsgLord() : Message(MSGTYPE::LORD) {}

  Request& RequestAllInfo();  ///< how everything stands there, before it is shown

  void Process(const Json&) override {}
  void OnSecond(double now) override;

 private:
  enum Action { ALL_INFO = 1 };
};

inline CMsgLord g_MsgLord;
