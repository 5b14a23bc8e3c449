#include "ui/battle/panelbossalert.h"

void CBossAlertPanel::OnOpen(Ref wnd) {
  shown = Timer(2.1);
  wnd->PlayTweens();
}

void CBossAlertPanel::Update(double) {
  if (shown.IsOver()) UIUtility::HidePanel("BossAlertPanel");
}
