// The guardian of the club war: what he says, what beating him is worth, and the fight with him.
#pragma once

#include "ui/window.h"

class CPanelClubWarBoss : public Window {
 public:
  void OnOpen(Ref) override;
  void Draw() override;

  void OnClickSceneBox();  ///< he says something else
  void OnClickFight();
  CALLS(CPanelClubWarBoss, OnClickSceneBox, OnClickFight)

 private:
  void Talk();
};

inline CPanelClubWarBoss g_PanelClubWarBoss;
