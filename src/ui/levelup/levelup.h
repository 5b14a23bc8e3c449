#pragma once

#include "host/calls.h"

/// The player's level has risen. He reads what that brings as soon as he is in the game and no fight,
/// reward or tutorial is in front.
void OnUserLevelUp();
CALLABLE_FUNCTION(OnUserLevelUp);
