#include "network/msgexpedition.h"

Request& CMsgExpedition::SendBattleResult(bool won) {
  Begin(won ? BATTLE_WIN : BATTLE_LOST);
  return SendMsg();
}

Request& CMsgExpedition::OpenBox(int number) { return Ask(OPEN_BOX, "times", number); }
