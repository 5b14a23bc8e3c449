// Heroes that can be had for medals or diamonds.
#pragma once

#include "logic/session.h"

class CHeroExchange {
 public:
  int day = 1;  ///< 1 to 7: decides which heroes are there
  int supretickExcue = 0;  ///< exchanges left today
  void NextDay() { day = day % 7 + 1; }
};

extern CHeroExchange g_HeroExchange;
