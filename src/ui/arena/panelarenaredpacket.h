// The red packets that yesterday's best of the arena hand out to everybody.
#pragma once

#include "network/wait.h"
#include "ui/window.h"

class CArenaRedPacketPanel : public Window {
 public:
  void Draw() override;
  void OnConfirmClick();
  CALLS(CArenaRedPacketPanel, OnConfirmClick)

  /// They are on their way. If the server refuses, the player has them still.
  bool IsHandingOut() const { return bool(handing); }

 private:
  Wait handing;
};

inline CArenaRedPacketPanel g_ArenaRedPacketPanel;
