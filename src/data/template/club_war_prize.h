#pragma once

#include "data/template.h"

/// Rewards of the club war, best ranks first.
struct club_war_prize {
  int id;
  int type;  ///< 1 for clubs, 2 for players
  int minrank, maxrank;
  Items areward;
};
