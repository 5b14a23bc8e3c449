#pragma once

#include "data/template.h"

/// The heroes whose favour gifts can win while the event runs.
struct SuperHeroesTemplate {
  int entry;
  int type;          ///< variant of the event
  int sign;          ///< the hero's place in it
  Items need_items;  ///< what one gift takes
  std::pair<int, int> favor_value;
  int warriorId;
  std::string cehuayong;  ///< a note of the designers
  std::string pic;
};
