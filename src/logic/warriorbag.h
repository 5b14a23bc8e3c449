// The hero bag: all heroes outside the main team and the reinforcements. Diamonds make it larger.
#pragma once

#include "data/itemtables.h"
#include "data/template/bagsizediamondtemplate.h"
#include "logic/session.h"
#include "logic/warrior.h"

class CWarriorBag {
 public:
  int GetSize() const;  ///< heroes in it
  int GetBagMaxSize() const { return warriorBagMaxSize; }
  static int GetBagMaxMaxSize() { return Template::GetMaxBagSizeByType(BagSizeType::WarriorBag); }
  void SetBagMaxSize(int places) { warriorBagMaxSize = places; }

  bool IsFull() const { return GetSize() >= warriorBagMaxSize; }
  /// So many more do not fit.
  bool IsWarriorFull(std::int64_t more) const { return more > warriorBagMaxSize - GetSize(); }

  /// The next expansion; nullptr when there is none.
  const BagSizeDiamondTemplate* GetNextBagSizeInfo() const {
    return Template::GetNextBagDataBySize(BagSizeType::WarriorBag, warriorBagMaxSize);
  }

 private:
  int warriorBagMaxSize = 50;  // until the server tells
};

extern CWarriorBag g_WarriorBag;

/// The player has all that it takes to summon a hero of that card.
bool IsCanActivate(int card);

/// The heroes among some rewards fit into the bag. If not, the player is told.
bool GLPrecheckBag(const Items& rewards);

/// The quality from which no hero and no mech is given up unasked.
constexpr int kPrecious = 4;

/// Nothing has been spent on raising him, and he is in no team that fights or works. Neither a lock nor the
/// arena keeps him.
bool MayBeGivenUp(const Warrior& hero);
