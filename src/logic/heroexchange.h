// Heroes that can be had for medals or diamonds.
#pragma once

#include "logic/session.h"

class CHeroExchange {
 public:
  int day = 0;             ///< 1 to 7: decides which heroes are there; 0 until the server has told
  int supretickExcue = 0;  ///< exchanges left today
  void NextDay() {
    if (day) day = day % 7 + 1;
  }
};

extern CHeroExchange g_HeroExchange;
