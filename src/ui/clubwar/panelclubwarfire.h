// The stronghold that the club's leaders want everybody to attack.
#pragma once

#include "ui/window.h"

class CPanelClubWarFire : public Window {
 public:
  void OnOpen(Ref) override;
  void Draw() override;

  void OnClickToggle(int position);  ///< on the map; the chosen one again chooses none
  void OnClickConfirm();
  CALLS(CPanelClubWarFire, OnClickToggle, OnClickConfirm)

 private:
  int fireTarget = 0;  ///< what he has chosen, a row of club_war
  int known = 0;       ///< what counted then
};

inline CPanelClubWarFire g_PanelClubWarFire;
