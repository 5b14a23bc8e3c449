// Over a ride: the score, how far he has come, what he can still take, and the finger that steers. It shows
// as long as the stage does.
#pragma once

#include "ui/window.h"

class CMotocycleFightPanel : public Window {
 public:
  void Draw() override;
  void OnClickClose() override { OnClickPause(); }  ///< the back key
  bool CanLeave() const override { return false; }

  // The stage tells it.
  void FreshStatus(std::int64_t score, double way, int hp);
  void FlyGold(glm::vec3 from);  ///< to the score, from a place counted from the middle of the screen
  void OnRunOver();              ///< there is nothing to steer any more

  void OnBeginRun(int direction);  ///< -1 to the left, 1 to the right, 0 when the finger goes
  void OnDrag();                   ///< the finger may have come to the other side
  void OnClickPause();
  CALLS(CMotocycleFightPanel, OnBeginRun, OnDrag, OnClickPause)
};

inline CMotocycleFightPanel g_MotocycleFightPanel;
