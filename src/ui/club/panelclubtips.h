// A look at a club: what it is and who is in it.
#pragma once

#include "logic/clubmgr.h"
#include "network/wait.h"
#include "ui/window.h"

class CClubTipsPanel : public Window {
 public:
  /// Asks who is in it, then shows it.
  void Watch(const ClubRecord& club);

  void OnOpen(Ref) override;

 private:
  ClubRecord club;
  ClubMembers members;
  Wait asking;
};

inline CClubTipsPanel g_ClubTipsPanel;
