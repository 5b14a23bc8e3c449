// A ride rests: the player goes on or ends it.
#include "battle/stages/motorcyclestage.h"
#include "ui/window.h"

class CPanelPause : public Window {
 public:
  void OnClickClose() override { OnClickContinue(); }

  void OnClickContinue();
  void OnClickQuit();
  CALLS(CPanelPause, OnClickContinue, OnClickQuit)
};

CPanelPause g_PanelPause;

void CPanelPause::OnClickContinue() {
  if (auto* stage = CMotorcycleStage::Current()) stage->ContinueCurStage();
  PanelLogic::OnClickClose(m_wnd);
}

void CPanelPause::OnClickQuit() {
  if (auto* stage = CMotorcycleStage::Current()) stage->QuitCurStage();
  PanelLogic::OnClickClose(m_wnd);
}
