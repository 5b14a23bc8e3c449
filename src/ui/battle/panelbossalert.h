// A boss comes. The fight waits until the warning is gone.
#pragma once

#include "ui/window.h"

class CBossAlertPanel : public Window {
 public:
  void OnOpen(Ref) override;
  void Update(double now) override;

 private:
  double flagTime = 0;  ///< server time at which it ends
};

inline CBossAlertPanel g_BossAlertPanel;
