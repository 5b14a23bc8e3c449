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
  void OnReopen() override {}  ///< he may be looking for an opponent
  void Draw() override;
  void Update(double now) override;
  void SecondUpdate(double) override { ShowSearch(); }

  void OnClickMatching();
  CALLS(CPkPanel, Enter, OnClickMatching)

 private:
  void Go(int next, double seconds);
  bool HasOpponent() const;
  void ShowSearch();
  void ShowOpponent();
  void ShowNextFace();
  void Fight();

  /// After the search the fight is counted down. Whoever is found only then is fought, too, but does not show.
  enum State { Idle, Searching, Found, Nobody };
  int state = Idle;
  Timer left;            ///< of that state
  std::size_t face = 0;  ///< of those that take turns during the search
  Wait fighting;
};

inline CPkPanel g_PkPanel;
