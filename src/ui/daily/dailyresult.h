// The reward of a daily stage, in the window after the fight: whoever is further gets more of it.
#pragma once

#include <functional>

#include "host/object.h"
#include "lib/json.h"

/// Shows it as the server tells it: see FightResult.
std::function<void(Ref window)> ShowDailyResult(int stage, const Json& result);
