// Mines that players take from each other.
#pragma once

#include "network/fightmessage.h"

class CMsgPlunder : public FightMessage {
 public:
  CMsgPlunder() : FightMessage(MSGTYPE::PLUNDER) {}

  void QuestBattleFinish(Id mine);  ///< the fight for it was won

  void Process(const Json&) override {}

 private:
  enum Action { BATTLE_FINISH = 4 };
};

inline CMsgPlunder g_MsgPlunder;
