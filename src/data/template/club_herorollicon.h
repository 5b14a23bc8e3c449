#pragma once

#include "data/template.h"

/// The faces of the dice.
struct club_heroRollIcon {
  int entry;
  std::string icon;
};
