#pragma once

#include "data/template.h"

/// The lords whom players fight together.
struct CrusadeTemplate {
  int crusadeID;
  int lv;
  int minlv;  ///< of the player
  std::string name;
  std::vector<int> randstageids, randmodelids;  ///< the server chooses
  int time;                                     ///< seconds on the way there
  int stageprize, activeprizeid;                ///< rewards, the second while the holiday exchange runs
  int heart;                                    ///< heart points for an attack
  std::vector<int> buff;                        ///< bonus after the first, second ... attack
  std::string show;
  int isboss;
};
