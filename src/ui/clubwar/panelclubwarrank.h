// The rankings of the club war: clubs, players, and the members of his own club.
#pragma once

#include "ui/window.h"

class CPanelClubWarRank : public Window {
 public:
  void OpenPanel(int ranking);  ///< a ClubWarRanking

  void OnOpen(Ref) override;
  void Draw() override;
  void OnClose() override;

  void OnClickToggle(int ranking);
  CALLS(CPanelClubWarRank, OpenPanel, OnClickToggle)

 private:
  void Ask();
  int tab = 1;
};

inline CPanelClubWarRank g_PanelClubWarRank;

/// What a club's score counts after it has beaten the guardian so often.
double ScoreFactor(int bossKills);
