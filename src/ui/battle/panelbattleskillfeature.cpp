#include "ui/battle/panelbattleskillfeature.h"

#include "battle/stagemanager.h"

void CBattleSkillFeaturePanel::OpenWithData(Id left, Id right, double howLong) {
  casters[0] = left, casters[1] = right;
  seconds = howLong;
  UIUtility::ShowPanel("BattleSkillFeaturePanel");
}

void CBattleSkillFeaturePanel::OnOpen(Ref wnd) {
  for (int side : {0, 1}) {
    Ref model = StageManager.Cur().GetUnitAvatar(casters[side]);
    if (!model) continue;
    Ref copy = Instantiate(model);
    copy->position = glm::vec3(0);
    copy->animation = "Pose";
    wnd[side]->SetAvatar(copy);
  }
  ScriptHelp::StartCoroutine(wnd, {seconds, [wnd] { PanelLogic::OnClickClose(wnd); }});
}
