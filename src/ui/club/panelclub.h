// The club home: its buildings, and the notice that greets every member.
#pragma once

#include "ui/window.h"

class CPanelClub : public Window {
 public:
  /// Shows the home, and what he has come for: an entry of CPanelClubJoinCreate.
  void OpenEnter(int entry);
  /// The player is in no club any more: by his own will, or expelled by somebody.
  void OnLeft();
  void OnOutReturn(const std::string& by);

  void OnOpen(Ref) override;
  void OnReopen() override {}  ///< the notice has greeted him
  void Draw() override;

  void OpenClubHall();
  void OnClickNotice();  ///< folds the notice, or unfolds it
  void OnCloseTipsPanel();
  CALLS(CPanelClub, OpenClubHall, OnClickNotice, OnCloseTipsPanel)

 private:
  bool isFolded = false;
};

inline CPanelClub g_PanelClub;
