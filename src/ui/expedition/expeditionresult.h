// What a gate of the expedition has brought, in the window after the fight: stars, and perhaps a chest.
#pragma once

#include <functional>

#include "host/object.h"

/// Shows so many stars: see FightResult.
std::function<void(Ref window)> ShowExpeditionResult(int stars);
