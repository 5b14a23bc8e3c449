// The event in which hammers smash golden eggs.
#pragma once

#include <map>

#include "lib/json.h"
#include "logic/session.h"

class CSmashEgg {
 public:
  static constexpr Id kHammer = 2003;

  int type = 0;       ///< variant
  int senttimes = 0;  ///< hammers received today
  std::map<int, Item> broken;  ///< the prizes in broken eggs, by their place

  void SetInfo(const Json& reply);
  void NextDay() { senttimes = 0; }
};

extern CSmashEgg g_SmathEgg;
