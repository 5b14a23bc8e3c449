// Soul fixing: heroes whom the player has not raised are given up for attributes that stay for good. The
// server offers one set of up to four cards at a time. Which heroes lie in its slots is in g_DataPool.
#pragma once

#include "logic/warrior.h"

namespace Fixsoul {

struct Slot {
  int card;                     ///< the one that makes the set perfect; any other hero does as well
  std::pair<int, double> attr;  ///< what it gives
};

struct Set {
  std::vector<Slot> slots;
  std::pair<int, double> extraattr;  ///< what a perfect one gives besides
};

/// Without slots when there is none of that number.
Set SetOf(int id);
Set Offered();

/// Somebody lies in each of its slots.
bool IsFull(const Set& set);
/// And they are just those that the offered set asks for.
bool IsPerfect();

/// Who may be given up and lies in no slot.
Warriors GetFreeWarriors();
/// Takes those out of the slots who may no longer be given up.
void RemoveUnfit();
/// Fills the empty slots with some of these: first with those whom the set asks for, then with any.
void Fill(const Set& set, Warriors heroes);

}  // namespace Fixsoul
