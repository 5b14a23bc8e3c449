// Mines that players take from each other.
#pragma once

#include "network/message.h"

class CMsgPlunder : public Message {
 public:
  CMsgPlunder() : Message(MSGTYPE::PLUNDER) {}

  Request& QuestBattleFinish(Id mine);  ///< the fight for it was won

  void Process(const Json&) override {}

 private:
  enum Action { BATTLE_FINISH = 4 };
};

inline CMsgPlunder g_MsgPlunder;
