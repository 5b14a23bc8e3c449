// A boss comes. The fight waits until the warning is gone.
#pragma once

#include "lib/clock.h"
#include "ui/window.h"

class CBossAlertPanel : public Window {
 public:
  void OnOpen(Ref) override;
  void Update(double now) override;

 private:
  Timer shown;
};

inline CBossAlertPanel g_BossAlertPanel;
