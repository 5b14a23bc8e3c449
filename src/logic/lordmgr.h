// The lords whom players fight together, each fight for heart points.
#pragma once

#include "logic/returningpoints.h"
#include "logic/session.h"

class CLordMgr {
 public:
  int m_buyHeartTimes = 0;  ///< purchases of heart points today
  ReturningPoints hearts;   ///< until the next heart point

  int GetHeartLimit() const;  ///< heart points come back up to it; 0 before the player may fight lords
  bool IsHeartMax() const;
};

extern CLordMgr g_LordMgr;
