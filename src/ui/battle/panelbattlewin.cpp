#include "ui/battle/panelbattlewin.h"

#include "battle/road.h"

void CBattleWinPanel::OpenWithData(Json result, ShowType type) {
  data = result.Copy();
  showType = type;
  UIUtility::ShowPanel("BattleWinPanel");
}

void CBattleWinPanel::OnClose() { Road::OnWin(); }
