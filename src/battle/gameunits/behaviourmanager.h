// Between the host and the units of a stage. The host knows a unit by a number and tells of it by name: what
// its clips say, that it stands there, that it is gone. Until then the unit lives, whoever else forgets it.
#pragma once

#include "battle/gameunits/baseunit.h"
#include "host/client.h"

namespace BehaviourManager {

/// Makes the unit's scene object known to the host. From the next frame on it hears from there.
void RegisterObj(Unit unit);
/// The next free number, from 1001 on.
int GetInstanceId();

}  // namespace BehaviourManager
