#include "network/msgexpedition.h"

void CMsgExpedition::SendBattleResult(bool won) {
  BeginEnd(won ? BATTLE_WIN : BATTLE_LOST);
  SendMsg();
}

void CMsgExpedition::OpenBox(int number) {
  Begin(OPEN_BOX).append("times", number);
  SendMsg();
}
