// What the pages share on which heroes and mechs are given up.
#pragma once

#include "logic/warrior.h"
#include "host/object.h"

namespace Relive {

/// The part "ReliveSlot".
enum SlotControl { Box, Name };
void ShowHero(Ref slot, Id hero);  ///< 0 for nobody: the slot waits to be filled
void SetEmpty(Ref slot);

using IsFit = bool (*)(const Warrior& hero);
/// The player's heroes who are fit for it, the weakest first.
Warriors HeroesFor(IsFit isFit);
/// He is still there, and fit.
bool IsFor(Id hero, IsFit isFit);

}  // namespace Relive
