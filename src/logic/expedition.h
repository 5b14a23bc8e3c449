// The expedition.
#pragma once

#include "logic/session.h"

class CExpeditionMgr {
 public:
  int curStar = 0;       ///< stars won so far
  int curBoxStars = 0;   ///< what the last box took that has been opened
  int mPrizeTime = 0;    ///< boxes opened
  int LatticeIndex = 0;  ///< the gate that comes next

  int expeditionTimes = 0;             ///< expeditions made today
  int GetExpeditionRestCount() const;  ///< and left
};

extern CExpeditionMgr g_ExpeditionMgr;
