// The event in which hammers smash golden eggs.
#pragma once

#include <map>
#include <vector>

#include "lib/json.h"
#include "logic/session.h"

struct SmashEggNotice {
  std::string name;
  Item Items;  ///< what he has smashed out
  double time;
};

class CSmashEgg {
 public:
  static constexpr Id kHammer = 2003;

  int type = 0;       ///< variant
  int senttimes = 0;  ///< hammers received today
  std::vector<SmashEggNotice> notices;  ///< the newest first
  std::map<int, Item> broken;           ///< the prizes in broken eggs, by their place

  void SetInfo(const Json& reply);
  void NextDay() { senttimes = 0; }
};

extern CSmashEgg g_SmathEgg;
