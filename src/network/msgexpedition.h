// The expedition.
#pragma once

#include "network/fightmessage.h"

class CMsgExpedition : public FightMessage {
 public:
  CMsgExpedition() : FightMessage(MSGTYPE::EXPEDITION) {}

  void SendBattleResult(bool won);

  void Process(const Json&) override {}

 private:
  enum Action { BATTLE_LOST = 4, BATTLE_WIN = 5 };
};

inline CMsgExpedition g_MsgExpedition;
