// The lucky turntable, an event.
#pragma once

#include "logic/counters.h"
#include "logic/session.h"

class CTurntable {
 public:
  double timeTotal = 0;  ///< as the server has told it last; 0 while there is none

  int freeTurntable = 0;  ///< 0 while the day's free turn is there

  double GetTimeTotal() const { return timeTotal; }
};

inline CTurntable g_turntable;
CLEARED_AT_LOGIN(g_turntable);
inline const DailyCounter kFreeTurns("luckywheel", g_turntable.freeTurntable);
