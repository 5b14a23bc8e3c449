// The war between clubs.
#pragma once

#include "logic/session.h"

class CClubWar {
 public:
  bool m_IsReplay = false;  ///< the fight that shows is an old one
  int m_battleResult = 0;   ///< the score that the last fight has brought
};

inline CClubWar g_ClubWar;
CLEARED_AT_LOGIN(g_ClubWar);
