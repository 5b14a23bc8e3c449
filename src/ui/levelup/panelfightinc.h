// The player's fight power has changed: its digits roll to the new value.
#pragma once

#include "ui/window.h"

class CPanelFightInc : public Window {
 public:
  void Open(std::int64_t before, std::int64_t now);  ///< for GLShowFightInc()

  void OnOpen(Ref wnd) override;
  void OnRefresh() override;
  void Update(double) override;

 private:
  void Roll();

  Ref digits, change;
  std::int64_t before = 0, now = 0;
};

inline CPanelFightInc g_PanelFightInc;

/// The player's fight power may have changed: shows by how much since the last of these two calls. What a
/// hero or a mech has gained is told with GLShowFightInc() in its place.
void ShowPowerChange();
/// What has changed so far is not told: a window opens that tells what is changed in it.
void ForgetPowerChange();

/// Whatever may have changed the player's fight power calls this with the values before and after it.
void GLShowFightInc(std::int64_t before, std::int64_t now);
CALLABLE_FUNCTION(GLShowFightInc);
