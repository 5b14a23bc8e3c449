// The leaderboards of players and clubs.
#pragma once

#include "logic/ranklists.h"
#include "network/wait.h"
#include "ui/window.h"

class CPanelRank : public Window {
 public:
  enum Tab { FightPower = 1, Level, Arena, Stage, Club, HighLadder = 7 };

  /// Asks for a list. It shows when it has come.
  void OpenInit(int tab);

  void OnOpen(Ref wnd) override;
  void Draw() override;
  void OnToggle(int tab);
  void OnClickPlayerInfo();
  CALLS(CPanelRank, OpenInit, OnToggle, OnClickPlayerInfo)

 private:
  void ShowMine(const RankList& list);

  int tab = FightPower;  ///< the one that shows
  int asked = 0;  ///< the one that he wants to see: its list is on its way, perhaps after another one's
};

inline CPanelRank g_PanelRank;
