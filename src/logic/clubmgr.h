// The player's club.
#pragma once

#include "lib/json.h"
#include "logic/session.h"

class CClubMgr {
 public:
  Id clubid = 0;        ///< 0 while he is in none
  double joinTime = 0;  ///< when he has joined
  int level = 0;        ///< the club's
  int chapter = 0;      ///< of its dungeon, where it fights now; 0 while that is not known

  int buyChallenge = 0;      ///< challenges of the dungeon bought today
  int buyTeamChallenge = 0;  ///< and assaults of the whole team

  bool IsJoinClub() const { return clubid != 0; }
  int GetClubLevel() const { return level; }
  int GetFBChapter() const { return chapter; }
};

inline CClubMgr g_ClubMgr;
CLEARED_AT_LOGIN(g_ClubMgr);
