#include "ui/charge/panelmsgboxcharge.h"

#include "data/gamemessage.h"

void CPanelMsgBoxCharge::OnOpen(Ref wnd) {
  GetCtrl(wnd, "MessageLabel")->text = GameMessage("Egg_DiamondLess");
  GetCtrl(wnd, "ChargeButton")->text = GameMessage("ChargeActivityBtnCharge");
}

void CPanelMsgBoxCharge::OnClickYes() {
  OnClickClose();
  UIUtility::ShowPanelOnTheTop("ChargePanel");
}

void CPanelMsgBoxCharge::OnClickNo() { OnClickClose(); }
