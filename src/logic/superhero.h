// The event in which gifts win the favour of three heroes.
#pragma once

#include <map>
#include <set>

#include "logic/session.h"

class CSuperHeroes {
 public:
  int superHero = 0;          ///< the variant that runs, 0 for none
  std::map<int, int> favors;  ///< by the hero's sign, his place in the event
  int GetFavor(int sign) const { return favors.contains(sign) ? favors.at(sign) : 0; }
  std::set<int> superHeroRewards;  ///< the entries of SuperHeroesFavorTemplate that have been claimed

  /// There is a gift to give or a reward to fetch; with a sign, at that hero.
  bool IsSuperHeroActivityPrompt() const;
  bool IsSingleSuperHeroActivityPrompt(int sign) const;
};

extern CSuperHeroes g_SuperHeroes;
