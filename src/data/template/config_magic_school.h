#pragma once

#include "data/template.h"

/// The institutes in which heroes do research.
struct config_magic_school {
  int Id;
  int stageid;  ///< fight that opens it
  std::string name;
  int LV;  ///< of the player
  std::string pic;
  int subtime, totaltimes;  ///< seconds that a club member's help spares, and how often
  int prizetime;            ///< seconds
  int rewardid;             ///< of which the first item is shown
  int avata;                ///< creature that guards it
  std::string Bossname;
};
