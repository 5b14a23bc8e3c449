#include "network/msgplunder.h"

void CMsgPlunder::QuestBattleFinish(Id mine) {
  BeginEnd(BATTLE_FINISH).append("id", mine);
  SendMsg();
}
