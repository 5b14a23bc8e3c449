#include "ui/battle/panelbattlelost.h"

#include "battle/road.h"
#include "data/gamemessage.h"
#include "logic/pkrank.h"
#include "ui/main/destinations.h"
#include "ui/main/panelmain.h"

void CBattleLostPanel::Open(std::optional<int> newScore) {
  score = newScore;
  UIUtility::ShowPanel("BattleLostPanel");
}

void CBattleLostPanel::OnOpen(Ref wnd) {
  std::string line;
  if (StageManager.Is(STAGE_TYPE::PKRANK))
    line = GameMessage("RankLostLabel", g_pkrank.GetLoserScore(), g_pkrank.GetRankName());
  else if (StageManager.Is(STAGE_TYPE::CLUBWAR) && score)
    line = GameMessage("ClubWar_BattleResult", *score);
  else if (StageManager.Is(STAGE_TYPE::CLUBWARBOSS) && score)
    line = GameMessage("ClubWar_BattleClubResult", *score);
  Ref label = GetCtrl(wnd, "LabelPk");
  label->text = line;
  label->active = !line.empty();
}

void CBattleLostPanel::OnHyperLink(std::string name) {
  if (!IsWayFree(name, true)) return;
  way = std::move(name);
  PanelLogic::OnClickClose(m_wnd);
}

void CBattleLostPanel::OnClose() {
  score.reset();
  if (way.empty()) return Road::OnLost();
  Road::OnLost([way = std::exchange(way, "")] { GoTo(way, CPanelMain::OPTION); });
}
