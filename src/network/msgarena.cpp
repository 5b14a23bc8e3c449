#include "network/msgarena.h"

#include "battle/stagemanager.h"
#include "data/constanttemplate.h"
#include "ui/battle/panelbattlewin.h"

void CMsgArena::QueryTargetMsg() {
  Begin(ACTION_ATHL_TARGET);
  SendMsg();
}

void CMsgArena::SendBattleResult() {
  BeginEnd(ACTION_ATHL_BATTLE_RET).append("win", 1);
  SendMsg();
}

void CMsgArena::Process(const Json& reply) {
  switch (reply["Action"].Int()) {
    case ACTION_ATHL_BATTLE:
      StageManager.CreateStage(reply["Info"], STAGE_TYPE::ARENA, ConstantTemplate.ArenaStage);
      break;
    case ACTION_ATHL_BATTLE_RET:
      g_BattleWinPanel.OpenWithData(reply["result"], CBattleWinPanel::ShowType::Arena);
      break;
  }
}
