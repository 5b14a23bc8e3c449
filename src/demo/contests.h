// The contests of the server, which count what he spends and does.
#pragma once

#include <cstdint>

#include "data/datadef.h"

namespace Demo {

/// So much gold, so many draws: what the contest of that AllActivityType is about.
void EarnPoints(int contest, std::int64_t deeds);

}  // namespace Demo
