// Events where reading their tables takes more than a look-up.
#pragma once

#include <string>

#include "lib/json.h"

namespace Template {

/// What a place in the ranking by level (1) or by fight power (2) brings, in that variant of the event.
Items GetParadeReward(int ranking, int type, int place);
/// And what it is called; "" when it brings nothing.
std::string GetParadeRankText(int ranking, int type, int place);

}  // namespace Template
