#pragma once

#include "data/template.h"

/// Rewards of the game of dice.
struct club_heroprize {
  int entry;  ///< dice with a hero on top, and one
  int idprize;
};
