// All runes of the player, worn or not.
#pragma once

#include <map>
#include <set>

#include "logic/item/herorune.h"
#include "logic/session.h"

class CHeroRuneBag {
 public:
  /// New and changed runes. One that no table knows is an error line and stays out.
  void UpdateBag(const std::vector<CHeroRune>& runes);
  void DeleteBag(const std::vector<Id>& runes);
  /// nullptr when the player has no such rune.
  const CHeroRune* GetRuneByID(Id id) const;
  /// The one of a kind that came last; one without an id when the player has none.
  CHeroRune GetNewest(Id kind) const;
  // The bag has room for so many that nobody wears.
  static constexpr int BagSize = 100;
  int GetCount() const;
  bool IsBagFull() const { return GetCount() >= BagSize; }

  /// Those that nobody wears, the best ones first.
  std::vector<CHeroRune> GetNotWearRunes() const;
  /// Those that may be recycled, the least valuable first.
  std::vector<CHeroRune> GetResolveRunes() const;
  /// Nobody wears some rune whose type is not among these.
  bool HasFreeRuneBesides(const std::set<int>& types) const;

 private:
  std::map<Id, CHeroRune> RuneBag;
};

extern CHeroRuneBag g_HeroRuneBag;
