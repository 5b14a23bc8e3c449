#pragma once

#include "data/template.h"

/// The tournament's week.
struct CrossServerPkTemplate {
  int entry;
  int type;    ///< SCPKGameType, or 999 for the race for points
  int class_;  ///< 0: signing up, or betting; else the number of the fight
  std::string name;
  int week;                         ///< day, 1 to 7
  std::string startTime, overTime;  ///< "42:55" is 18:55 on the day after; "0" for a fight
  std::string noticid;
};
