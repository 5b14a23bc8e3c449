// The two who fight each other, for a second before the fight.
#pragma once

#include "logic/pvpplayers.h"
#include "ui/window.h"

class CArenaChallengePanel : public Window {
 public:
  void ToOpen(const std::array<PvpPlayer, 2>& players);

  void OnOpen(Ref wnd) override;
  void Update(double now) override;

 private:
  std::array<PvpPlayer, 2> players;
  double hidesAt = 0;  ///< server time
};

inline CArenaChallengePanel g_ArenaChallengePanel;
