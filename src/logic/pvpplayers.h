// Two players who are about to fight each other. Whoever lets them fight tells who they are.
#pragma once

#include <array>
#include <string>

#include "logic/session.h"

struct PvpPlayer {
  int icon = 0;  ///< a look of the main character
  std::string name;
  std::int64_t power = 0;
};

/// The player and his opponent.
inline std::array<PvpPlayer, 2> g_PvpPlayers;
CLEARED_AT_LOGIN(g_PvpPlayers);
