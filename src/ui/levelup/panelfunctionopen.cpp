#include "ui/levelup/panelfunctionopen.h"

namespace {

enum Control { ButtonPlace, Flight };

}  // namespace

void CPanelFunctionOpen::OpenFunction(std::string window, std::string path, std::function<void()> whenShown) {
  Ref child = FindPath(UIUtility::GetPanelSceneObject(window), path);
  if (!child)
    return logerror(Format("Function Open Faild ! Can not Find Child:%s In Panel:%s", path, window));
  PanelLogic::OnClickClose(m_wnd);  // what still flies is in its place then
  target = UIUtility::CalcUIPositoin(child);
  child->active = false;
  button = child;
  this->whenShown = std::move(whenShown);
  UIUtility::ShowPanel("FunctionOpenPanel");
}

void CPanelFunctionOpen::OnOpen(Ref wnd) {
  Ref flying = Instantiate(button, wnd[ButtonPlace]);
  flying->active = true;
  wnd[Flight]->Move({Tween::Position, glm::vec3(0), target, 2.9});
  ScriptHelp::StartCoroutine(wnd,
                             {3.0, [this] { Arrive(); }, 1.0, [this] { PanelLogic::OnClickClose(m_wnd); }});
}

void CPanelFunctionOpen::Arrive() {
  button->active = true;
  if (auto shown = std::exchange(whenShown, nullptr)) shown();
}
