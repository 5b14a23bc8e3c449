// The magic school.
#pragma once

#include "network/fightmessage.h"

class CMsgMagicSchool : public FightMessage {
 public:
  CMsgMagicSchool() : FightMessage(MSGTYPE::MAGIC) {}

  void RequestFightFinish();  ///< a fight was won

  void Process(const Json&) override {}

 private:
  enum Action { FIGHT_FINISH = 3 };
};

inline CMsgMagicSchool g_MsgMagicSchool;
