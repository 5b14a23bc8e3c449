#include "network/msgplunder.h"

#include "data/constanttemplate.h"
#include "logic/plunder.h"

void CMsgPlunder::QuestBattleFinish(Id mine) {
  BeginEnd(BATTLE_FINISH).append("id", mine);
  SendMsg();
}

void CMsgPlunder::OnNewDay() {
  g_Plunder.plunderUse = ConstantTemplate.DailyMaxPlunderUse;
  g_Plunder.buyPlunderUse = 0;
}
