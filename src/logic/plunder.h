// Mines that players take from each other.
#pragma once

#include "logic/session.h"

class CPlunder {
 public:
  int plunderUse = 0;     ///< fights left today
  int buyPlunderUse = 0;  ///< fights bought today
};

inline CPlunder g_Plunder;
CLEARED_AT_LOGIN(g_Plunder);
