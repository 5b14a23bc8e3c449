// A mech that a hero wears or that waits in the bag, or a stack of energy blocks, which only feed others.
#pragma once

#include <map>
#include <optional>

#include "data/property.h"
#include "data/template/treasurerefinetemplate.h"
#include "data/template/treasurestrengtemplate.h"
#include "data/template/treasuretemplate.h"

struct CTreasure {
  Id entry;      ///< its own id
  Id cimeliaId;  ///< what mech it is
  Id inWarrior;  ///< the hero who wears it, 0 for none
  std::int64_t exp;
  int enhanceLv, refineLv;
  std::optional<int> counts;  ///< of a stack

  int GetCount() const { return counts.value_or(1); }
  const TreasureTemplate* GetTemplate() const { return FindBy<&TreasureTemplate::cimelia>(cimeliaId); }
  int GetQuality() const;  ///< 0 for an unknown mech
  /// Its name in the colour of its quality, which the text around has to end.
  std::string GetColorName() const;
  /// The same of the hero who wears it; "" for none.
  std::string GetWearerName() const;
  bool IsExpMech() const { return GetTemplate() && GetTemplate()->type == 0; }
  /// It can be worn, and nobody does.
  bool IsFree() const { return inWarrior == 0 && GetTemplate() && GetTemplate()->type == 1; }
  /// Nobody has put anything into it: it may feed others.
  bool IsUntouched() const { return inWarrior == 0 && enhanceLv == 0 && refineLv == 0; }

  // Its levels, from 0 on; nullptr for one that it does not have.

  const TreasurestrengTemplate* GetStrengthRow(std::int64_t level) const;
  const TreasurerefineTemplate* GetRefineRow(std::int64_t level) const;
  const TreasurestrengTemplate* GetNextStrength() const { return GetStrengthRow(1LL + enhanceLv); }
  const TreasurerefineTemplate* GetNextRefine() const { return GetRefineRow(1LL + refineLv); }
  int GetMaxEncLv() const;
  int GetMaxFineLv() const;

  /// What its rebirth gives back, by item: all that it has taken, or four fifths of each thing.
  std::map<Id, std::int64_t> GetReturned(bool isPerfect) const;

  /// Heroes of this card get more from it than others.
  bool IsWarriorTogethen(int card) const;
  /// What it gives to the hero who wears it.
  Property GetProperty() const;
  double GetBattle() const { return GetProperty().GetPower(); }
};
