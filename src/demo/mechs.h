// The mechs of the player of ./play.
#pragma once

#include <map>

#include "demo/server.h"
#include "logic/item/treasure.h"

namespace Demo {

struct Mechs {
  Id last = 700;  ///< the id that was given last
  std::map<Id, CTreasure> all;
};
extern Kept<Mechs> mechs;

}  // namespace Demo
