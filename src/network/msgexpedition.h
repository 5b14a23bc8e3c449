// The expedition.
#pragma once

#include "network/fightmessage.h"

class CMsgExpedition : public FightMessage {
 public:
  CMsgExpedition() : FightMessage(MSGTYPE::EXPEDITION) {}

  void SendBattleResult(bool won);
  void OpenBox(int number);  ///< of those that stars open, counted from 1

  void Process(const Json&) override {}

 private:
  enum Action { BATTLE_LOST = 4, BATTLE_WIN = 5, OPEN_BOX = 7 };
};

inline CMsgExpedition g_MsgExpedition;
