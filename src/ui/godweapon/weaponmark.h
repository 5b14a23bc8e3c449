// The part "WeaponMark": one of the four marks of a hero's god weapon.
#pragma once

#include "data/template/warriormarkdeifytemplate.h"
#include "host/object.h"
#include "logic/warrior.h"

namespace WeaponMark {

enum Control { Icon, Effect, Name, Message, Dot };

/// By its place from 1; nullptr when his card has none there.
const WarriorMarkDeifyTemplate* Find(const Warrior& hero, int place);
/// He gets it for these: its level is reached, and they are there.
bool CanActivate(const Warrior& hero, int place);
/// Its picture, in colour and with its effect once it is active.
void Show(Ref card, const Warrior& hero, int place);

}  // namespace WeaponMark
