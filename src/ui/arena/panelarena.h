// The arena: the player's place among all of his server, and those near him whom he may challenge for theirs.
#pragma once

#include "lib/clock.h"
#include "logic/arena.h"
#include "ui/window.h"

class CArenaPanel : public Window {
 public:
  /// Asks for opponents; the window opens with them.
  void Enter();

  void OnOpen(Ref wnd) override;
  void Draw() override;
  void SecondUpdate(double now) override;
  void Update(double now) override;

  void OnBattleClick();
  void OnRefreshPlayerClick();
  void OnRedpacketClick() { UIUtility::ShowPanel("ArenaRedPacketPanel"); }
  void OnRewardClick() { UIUtility::ShowPanel("ArenaRewardPanel"); }
  void OnReportClick();
  CALLS(CArenaPanel, Enter, OnBattleClick, OnRefreshPlayerClick, OnRedpacketClick, OnRewardClick,
        OnReportClick)

 private:
  Timer othersAgain;  ///< until he may ask for other opponents
};

inline CArenaPanel g_ArenaPanel;
