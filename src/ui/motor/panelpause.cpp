#include "ui/motor/panelpause.h"

#include "battle/stages/motorcyclestage.h"

void CPanelPause::OnClickContinue() {
  if (auto* stage = CMotorcycleStage::Current()) stage->ContinueCurStage();
  PanelLogic::OnClickClose(m_wnd);
}

void CPanelPause::OnClickQuit() {
  if (auto* stage = CMotorcycleStage::Current()) stage->QuitCurStage();
  PanelLogic::OnClickClose(m_wnd);
}
