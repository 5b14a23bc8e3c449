// The road into a fight and back. Whoever starts a fight cares for no window: what is open makes room, and
// when the idle fight is there again, so are they; its kind says which, see fightkind.h. A window that wants to
// know more has OnFightBegin and OnFightOver.
#pragma once

#include <functional>

#include "battle/stagemanager.h"

namespace Road {

/// The scene of a fight is ready: windows make room.
void Begin();
/// The scene of the idle fight is ready: its windows show.
void Home();

/// The player has seen how the fight ended, and goes home.
void OnWin();
/// With `instead` he goes there, not back to the windows from which he came.
void OnLost(std::function<void()> instead = {});
/// The fight is over before he has seen its end.
void OnBattleOver();

}  // namespace Road
