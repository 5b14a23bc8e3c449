// Draws of heroes.
#pragma once

#include "logic/session.h"

class CDraws {
 public:
  // What diamonds buy.
  int diaover = 1;  ///< 0 while the day's free draw is there
  enum { Untold = -1 };
  int isTen = Untold;  ///< 0 while the day's first ten draws are cheaper

  int eggHot = 0;  ///< the heat that today's draws have brought
};

inline CDraws g_Draws;
CLEARED_AT_LOGIN(g_Draws);
