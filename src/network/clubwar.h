// The fights of clubs against each other.
#pragma once

#include "lib/json.h"

/// The server has decided one. Other answers about clubs mean nothing here.
void StartClubWarFight(const Json& reply);
