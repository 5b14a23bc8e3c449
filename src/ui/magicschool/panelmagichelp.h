// Members of a club help each other with their researches: who asks, and who has helped the player.
#pragma once

#include "network/wait.h"
#include "ui/window.h"

class CPanelMagicHelp : public Window {
 public:
  void OnOpen(Ref) override { listed = 0; }
  void Draw() override;

  void OnClickToggle(int tab);  ///< 1 for who asks, 2 for who has helped
  void OnClickHelp();           ///< the one that was tapped
  void OnClickHelpAll();
  CALLS(CPanelMagicHelp, OnClickToggle, OnClickHelp, OnClickHelpAll)

 private:
  Wait helping;
  int listed = 0;  ///< requests that show
};

inline CPanelMagicHelp g_PanelMagicHelp;
