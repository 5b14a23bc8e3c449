// What the places in the rankings of the club war bring, for clubs and for players.
#pragma once

#include "ui/window.h"

class CPanelClubWarReward : public Window {
 public:
  void OpenPanel(int type);  ///< 1 for clubs, 2 for players

  void OnOpen(Ref) override;
  void Draw() override;
  void OnClose() override { tab = 1; }

  void OnClickToggle(int type);
  CALLS(CPanelClubWarReward, OpenPanel, OnClickToggle)

 private:
  int tab = 1;
};

inline CPanelClubWarReward g_PanelClubWarReward;
