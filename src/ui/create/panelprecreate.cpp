#include "ui/create/panelprecreate.h"

#include "battle/battledefine.h"
#include "data/gamemessage.h"

void CPanelPreCreate::Open(std::function<void()> whenTold) {
  this->whenTold = std::move(whenTold);
  UIUtility::ShowPanel("CreatRoleStoryPanel");
}

void CPanelPreCreate::OnOpen(Ref wnd) {
  story = wnd["LabelStory"];
  index = 0;
  Play();
  ScriptHelp::StartCoroutine(wnd, {BattleConstant::GuaDeSkipTimeDelatime,
                                   [skip = FindChild(wnd, "BtnSkip")] { skip->active = true; }});
}

void CPanelPreCreate::ClickToNext() { Play(); }

void CPanelPreCreate::Play() {
  if (++index > GameMessageCount("preCreateText")) {
    auto told = std::exchange(whenTold, {});
    PanelLogic::OnClickClose(m_wnd);
    if (told) told();
    return;
  }
  story->text = GameMessageAt("preCreateText", index);
  story->PlayTweens();
}
