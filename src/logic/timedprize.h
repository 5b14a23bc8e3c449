// A piece of equipment that waits to be taken.
#pragma once

#include "lib/clock.h"
#include "lib/json.h"
#include "logic/session.h"

class CTimedPrize {
 public:
  Id id = 0;      ///< its entry, 0 for none
  int index = 0;  ///< by which the server knows it
  Timer wait;     ///< until it can be taken

  bool IsReady() const { return id && wait.IsOver(); }
};

inline CTimedPrize g_TimedPrize;
CLEARED_AT_LOGIN(g_TimedPrize);
