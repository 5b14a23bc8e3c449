// The war between clubs.
#pragma once

#include "data/constanttemplate.h"
#include "lib/clock.h"
#include "logic/clubmgr.h"
#include "logic/session.h"

class CClubWar {
 public:
  int m_battleResult = 0;  ///< the score that the last fight has brought

  /// The player has been in his club for so long that he may take part.
  bool IsJoinTimeEnough() const {
    return Time.GetServerTime() - g_ClubMgr.me.jointime >= ConstantTemplate.CLUBWAR_LIMIT_CLUB_HOUR * 3600.0;
  }
};

inline CClubWar g_ClubWar;
CLEARED_AT_LOGIN(g_ClubWar);
