// Soul fixing: heroes whom the player has not raised are given up for attributes that stay for good. The
// server offers one set of up to four cards at a time.
#pragma once

#include <array>
#include <map>

#include "data/property.h"
#include "logic/session.h"
#include "logic/warrior.h"

class CFixsoul {
 public:
  struct Slot {
    int card;                     ///< the one that makes the set perfect; any other hero does as well
    std::pair<int, double> attr;  ///< what it gives
  };

  struct Set {
    std::vector<Slot> slots;
    std::pair<int, double> extraattr;  ///< what a perfect one gives besides
  };

  int offered = 0;  ///< the number of the set that the server offers
  int flush = 0;    ///< how often another one was asked for today
  /// Without slots when there is none of that number.
  static Set SetOf(int id);
  Set Offered() const { return SetOf(offered); }

  std::array<Id, 4> heroes{};  ///< who lies in the slots, 0 for nobody
  /// Somebody lies in each slot of the set.
  bool IsFull(const Set& set) const;
  /// And they are just those that the offered set asks for.
  bool IsPerfect() const;

  // The quick choice.

  std::array<bool, 3> qualities{true, true, false};  ///< whether it takes quality 2, 3, 4
  bool asksQualities = true;                         ///< the player is asked for them first

  /// Who may be given up and lies in no slot.
  Warriors GetFreeWarriors() const;
  /// Takes those out of the slots who may no longer be given up.
  void RemoveUnfit();
  /// Fills the empty slots with some of these: first with those whom the set asks for, then with any.
  void Fill(const Set& set, Warriors free);

  /// What it has added so far, by attribute.
  void SetGains(std::map<int, double> all);
  Property GetProperty() const;

 private:
  std::map<int, double> gains;
};

extern CFixsoul g_Fixsoul;
