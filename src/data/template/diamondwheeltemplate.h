#pragma once

#include "data/template.h"

/// The wheel of fortune that takes and gives diamonds.
struct DiamondWheelTemplate {
  struct Sector {
    int diamond;
    int unused;
    std::string icon;
  };

  int entry;
  int type;  ///< variant of the event
  int time;  ///< the player's first, second ... turn
  int diamond;
  std::vector<Sector> wheel;
  int icon;
  int server;
};
