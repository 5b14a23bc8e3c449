// Mines that players take from each other.
#pragma once

#include <map>

#include "logic/session.h"
#include "logic/warrior.h"

class CPlunder {
 public:
  int plunderUse = 0;     ///< fights left today
  int buyPlunderUse = 0;  ///< fights bought today
  Id BattleID = 0;        ///< the mine that is fought for

  Id CurrentId = 0;  ///< the mine whose team is being edited
  std::map<Id, TeamLayout> layouts;
  const TeamLayout& GetPlunderLayout(Id mine) { return layouts[mine]; }
};

inline CPlunder g_Plunder;
CLEARED_AT_LOGIN(g_Plunder);
