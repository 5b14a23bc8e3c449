// Two players who are about to fight each other. Whoever lets them fight tells who they are when the fight comes:
// the player may look for another opponent meanwhile.
#pragma once

#include <array>
#include <string>

#include "lib/json.h"
#include "logic/session.h"

struct PvpPlayer {
  Id icon = 0;  ///< his head
  std::string name;
  std::int64_t power = 0;
};

/// The player and his opponent.
inline std::array<PvpPlayer, 2> g_PvpPlayers;
CLEARED_AT_LOGIN(g_PvpPlayers);
