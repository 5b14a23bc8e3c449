// The places in which a hero wears runes. Each opens at a level of his, and he wears one rune of a type.
#pragma once

#include <vector>

#include "logic/warrior.h"

namespace RuneSlots {

inline constexpr int kCount = 6;

/// Places are counted from 1.
int OpenLevel(int place);
bool IsOpen(const Warrior& hero, int place);
Id WornIn(const Warrior& hero, int place);  ///< 0 for none

/// Some place waits for a rune.
bool HasEmpty(const Warrior& hero);
bool WearsAny(const Warrior& hero);
bool WearsType(const Warrior& hero, int type);

/// What he would wear, by place, if the strongest runes that nobody wears filled his empty places. Nothing
/// when no place is empty or no rune is there.
std::vector<Id> FillEmpty(const Warrior& hero);

}  // namespace RuneSlots
