// The ladder. A tap looks for an opponent of the player's strength for a while, shows him, and the fight begins.
#pragma once

#include "lib/clock.h"
#include "network/wait.h"
#include "ui/window.h"

class CPkPanel : public Window {
 public:
  /// Asks for his place; the window opens with it.
  void Enter();
  /// The same after a fight, which may have brought him to a new tier.
  void ComeBack();

  void OnOpen(Ref wnd) override;
  void OnClose() override { state = Idle; }
  void OnRefresh() override;
  void OnPlayerInfo() override { OnRefresh(); }
  void OnHeroes() override { OnRefresh(); }
  void Update(double now) override;
  void SecondUpdate(double) override { ShowSearch(); }

  void OnClickMatching();
  CALLS(CPkPanel, Enter, OnClickMatching)

 private:
  void Go(int next, double seconds);
  bool HasOpponent() const;
  void ShowSearch();
  void ShowOpponent();
  void Fight();

  /// The fight comes after the countdown, though it shows only with an opponent.
  enum State { Idle, Searching, Countdown };
  int state = Idle;
  Timer left;  ///< of that state
  Wait fighting;
};

inline CPkPanel g_PkPanel;
