// The magic school.
#pragma once

#include "network/message.h"

class CMsgMagicSchool : public Message {
 public:
  CMsgMagicSchool() : Message(MSGTYPE::MAGIC) {}

  Request& RequestFightFinish();  ///< a fight was won

  void Process(const Json&) override {}

 private:
  enum Action { FIGHT_FINISH = 3 };
};

inline CMsgMagicSchool g_MsgMagicSchool;
