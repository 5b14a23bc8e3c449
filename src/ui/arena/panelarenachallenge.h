// The two who fight each other, for a second before the fight.
#pragma once

#include "lib/clock.h"
#include "logic/pvpplayers.h"
#include "ui/window.h"

class CArenaChallengePanel : public Window {
 public:
  void ToOpen(const std::array<PvpPlayer, 2>& players);

  void OnOpen(Ref wnd) override;
  void Update(double now) override;

 private:
  std::array<PvpPlayer, 2> players;
  Timer shown;
};

inline CArenaChallengePanel g_ArenaChallengePanel;
