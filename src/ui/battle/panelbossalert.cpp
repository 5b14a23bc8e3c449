#include "ui/battle/panelbossalert.h"

#include "lib/clock.h"

void CBossAlertPanel::OnOpen(Ref wnd) {
  constexpr double shows = 2.1;
  flagTime = Time.GetServerTime() + shows;
  wnd->PlayTweens();
}

void CBossAlertPanel::Update(double now) {
  if (now >= flagTime) UIUtility::HidePanel("BossAlertPanel");
}
