// The supreme lottery, an event.
#pragma once

#include "logic/session.h"

class CLottery {
 public:
  int m_status = 0;  ///< 1 while it goes on
};

inline CLottery g_Lottery;
CLEARED_AT_LOGIN(g_Lottery);
