// The expedition.
#pragma once

#include "network/message.h"

class CMsgExpedition : public Message {
 public:
  CMsgExpedition() : Message(MSGTYPE::EXPEDITION) {}

  Request& SendBattleResult(bool won);
  Request& OpenBox(int number);  ///< of those that stars open, counted from 1

  void Process(const Json&) override {}

 private:
  enum Action { BATTLE_LOST = 4, BATTLE_WIN = 5, OPEN_BOX = 7 };
};

inline CMsgExpedition g_MsgExpedition;
