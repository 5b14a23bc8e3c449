// Who may join the reinforcements, in one of their places: first whoever makes the most bonds active.
#pragma once

#include "ui/window.h"

class CHeroReinfListPanel : public Window {
 public:
  void OpenPanel(std::optional<int> place);  ///< from 1

  void Draw() override;

  void OnSecondTeamUp();  ///< the hero of that row joins
  CALLS(CHeroReinfListPanel, OpenPanel, OnSecondTeamUp)

 private:
  int curPos = 0;
};

inline CHeroReinfListPanel g_HeroReinfListPanel;
