// The lucky turntable, an event.
#pragma once

#include "logic/session.h"

class CTurntable {
 public:
  double timeTotal = 0;  ///< as the server has told it last; 0 while there is none

  double GetTimeTotal() const { return timeTotal; }
};

inline CTurntable g_turntable;
CLEARED_AT_LOGIN(g_turntable);
