#include "network/msgexpedition.h"

void CMsgExpedition::SendBattleResult(bool won) {
  BeginEnd(won ? BATTLE_WIN : BATTLE_LOST);
  SendMsg();
}
