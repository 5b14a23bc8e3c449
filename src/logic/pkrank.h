// The ladder.
#pragma once

#include "logic/session.h"

class CPkRank {
 public:
  int MatchingCount = 0;   ///< matches left today
  int buyMatchingUse = 0;  ///< matches bought today
};

inline CPkRank g_pkrank;
CLEARED_AT_LOGIN(g_pkrank);
