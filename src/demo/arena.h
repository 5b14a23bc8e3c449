// Who stands where in the arena.
#pragma once

#include "demo/others.h"

namespace Demo {

/// Anybody but the player.
Other ArenaPlayer(int rank);

}  // namespace Demo
