// The player's club.
#pragma once

#include "lib/json.h"
#include "logic/session.h"

class CClubMgr {
 public:
  Id clubid = 0;  ///< 0 while he is in none

  bool IsJoinClub() const { return clubid != 0; }
};

inline CClubMgr g_ClubMgr;
CLEARED_AT_LOGIN(g_ClubMgr);
