// Timed events, privilege cards and what else the welfare window offers.
#pragma once

#include <set>

#include "logic/session.h"

class CWelfActivityMgr {
 public:
  std::set<int> boughtCards;  ///< WelfCard_Type
  double coutinueTime = 0;    ///< seconds left of the event that rewards a top-up every day
  int totalCharge = 0;        ///< which of the two events goes on that reward a total; 0 for none

  bool IsBuyCardLeastOnce(int card) const { return boughtCards.contains(card); }
  double GetNewCoutinueTime() const { return coutinueTime; }
};

inline CWelfActivityMgr g_WelfActivityMgr;
CLEARED_AT_LOGIN(g_WelfActivityMgr);

/// Pays diamonds back as the player's level rises.
struct GrowthFund {
  bool bought = false;
};

inline GrowthFund g_GrowthFund;
CLEARED_AT_LOGIN(g_GrowthFund);
