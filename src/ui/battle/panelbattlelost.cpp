#include "ui/battle/panelbattlelost.h"

#include "battle/road.h"
#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "logic/functionopen.h"
#include "logic/pkrank.h"

namespace {

/// To a tab of the main window, if it is there.
void GoToTab(std::string_view toggle) {
  if (UIUtility::GetPanelSceneObject("MainPanel")) Calls::Invoke("CPanelMain", toggle);
}

void GoToGacha() {
  GoToTab("OnToggleOptions");
  if (Layouts::Find("GachaPanel")) UIUtility::ShowPanel("GachaPanel");
}

}  // namespace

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

void CBattleLostPanel::OnHyperLink(std::optional<int> number) {
  if (!number) return;
  switch (*number) {
    case 1:
      if (!IsFunctionOpened(ConstantTemplate.EquipOpenLv, true)) return;
      hyperlink = [] { GoToTab("OnToggleEquip"); };
      break;
    case 2: hyperlink = [] { GoToTab("OnToggleWarrior"); }; break;
    case 3:
      if (!IsFunctionOpened(ConstantTemplate.SuperNetOpenLv, true)) return;
      hyperlink = GoToGacha;
      break;
  }
  PanelLogic::OnClickClose(m_wnd);
}

void CBattleLostPanel::OnClose() {
  score.reset();
  Road::OnLost(std::exchange(hyperlink, {}));
}
