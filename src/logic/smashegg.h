// The event in which hammers smash golden eggs.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "lib/json.h"
#include "logic/session.h"

/// Somebody has won something.
struct EggNotice {
  std::string name;
  Item Items;
};

class CSmashEgg {
 public:
  static constexpr Id kHammer = 2003;

  int type = 0;                ///< variant
  std::int64_t senttimes = 0;  ///< hammers received today
  std::map<int, Item> broken;  ///< the prizes in broken eggs, by their place
  int eggRewardBase = 0;       ///< how many times the last prize counts
  std::vector<EggNotice> smashEggNotices;

  void SetInfo(const Json& reply);
  void NextDay() { senttimes = 0; }
};

extern CSmashEgg g_SmathEgg;
