#pragma once

#include "data/template.h"

/// The club's dungeon: three bosses on each floor.
struct club_stage {
  int id;
  std::string name, bossname;
  int stageid;
  int chapter;
  int stagetype;              ///< 1 to 3
  std::vector<int> idreward;  ///< kinds of boxes, and how many there are of each
  std::vector<int> nums;
  int reward;  ///< of the whole floor
  int awardbase;
  int contribute, killprize;
  Id avatarID;
};
