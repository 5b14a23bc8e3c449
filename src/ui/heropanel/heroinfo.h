// What the windows about one hero share: what they tell of him first, and the button that puts him into a
// team or takes him out of it.
#pragma once

#include "host/object.h"
#include "logic/warrior.h"
#include "network/request.h"

namespace HeroInfo {

/// Positions in such a window.
enum Control { Name = 1, Quality, CardIcon, Level, Speciality, Power, Breaks, Destiny };

void Show(Ref window, const Warrior& hero);
/// His name in the two colours of his quality.
void ShowName(Ref label, const Warrior& hero);

}  // namespace HeroInfo

// These ask the server for another team. When it agrees, the player is told of new bonds, and how much
// stronger he is.

/// Nothing when it is the main team already.
Request* ChangeMainTeam(TeamLayout team);
Request& ChangeReinforcements(const TeamLayout& team);

// False when there is nothing to ask for: the player is told why.

/// Out of the main team, or out of the reinforcements.
bool LeaveTeam(const Warrior& hero);
/// Into the first free slot. Whether his character may fight is for the window to say.
bool EnterMainTeam(const Warrior& hero);
