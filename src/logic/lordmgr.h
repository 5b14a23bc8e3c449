// The lords whom players fight together, each fight for heart points.
#pragma once

#include "logic/session.h"

class CLordMgr {
 public:
  int m_buyHeartTimes = 0;  ///< purchases of heart points today
  /// The next heart point comes that many seconds after the start.
  double m_heartStartTime = 0, m_heartLeftTime = 0;

  int GetHeartLimit() const;  ///< heart points come back up to it; 0 before the player may fight lords
  bool IsHeartMax() const;
};

extern CLordMgr g_LordMgr;
