// The player's fight power has changed: its digits roll to the new value.
#pragma once

#include "network/request.h"
#include "ui/window.h"

class CPanelFightInc : public Window {
 public:
  void Open(std::int64_t before, std::int64_t now);  ///< for GLShowFightInc()

  void OnOpen(Ref wnd) override;
  void OnReopen() override;
  void Update(double) override;

 private:
  void Roll();

  Ref digits, change;
  std::int64_t before = 0, now = 0;
};

inline CPanelFightInc g_PanelFightInc;

/// When the request has been answered, the player sees by how much that has changed his fight power.
Request& TellPowerChange(Request& request);

/// Whatever may have changed the player's fight power calls this with the values before and after it.
void GLShowFightInc(std::int64_t before, std::int64_t now);
CALLABLE_FUNCTION(GLShowFightInc);
