// The reward of a daily stage, in the window after the fight: whoever is further gets more of it.
#pragma once

#include "lib/json.h"

/// Opens with the "result" of the server. Gold comes after a defeat, too.
void OpenDailyResult(int stage, bool won, const Json& result);
