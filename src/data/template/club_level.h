#pragma once

#include "data/template.h"

/// The levels of a club. A level past the last row is as good as the last.
struct club_level {
  int level;
  int needmoney;                ///< of the club, to get here
  int peoplenums;               ///< members at most
  int rolltime, rollagaintime;  ///< games of dice that a member may play a day, and free second throws
};
