#include "battle/stages/normalstage.h"

#include "ui/battle/panelbattlelost.h"
#include "ui/battle/panelbattlewin.h"

void CNormalStage::EndStage() {
  if (std::exchange(stageOver, true)) return;
  if (data.winner == 1) g_BattleWinPanel.OpenWithData({});
  else g_BattleLostPanel.Open();
}
