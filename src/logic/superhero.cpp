#include "logic/superhero.h"

#include <algorithm>

#include "data/template/superheroesfavortemplate.h"
#include "data/template/superheroestemplate.h"
#include "logic/bagmgr.h"

CSuperHeroes g_SuperHeroes;
CLEARED_AT_LOGIN(g_SuperHeroes);

bool CSuperHeroes::IsSuperHeroActivityPrompt() const {
  return std::ranges::any_of(FindAll<&SuperHeroesTemplate::type>(superHero),
                             [this](auto* hero) { return IsSingleSuperHeroActivityPrompt(hero->sign); });
}

bool CSuperHeroes::IsSingleSuperHeroActivityPrompt(int sign) const {
  auto* hero = FindBy<&SuperHeroesTemplate::type, &SuperHeroesTemplate::sign>(superHero, sign);
  if (!hero) return false;
  const int favor = GetFavor(sign);
  auto isOwned = [](const Item& gift) { return g_bagMgr.Has(gift); };
  auto isWaiting = [&](auto* reward) {
    return favor >= reward->value && !superHeroRewards.contains(reward->entry);
  };
  auto& rewards = FindAll<&SuperHeroesFavorTemplate::type, &SuperHeroesFavorTemplate::sign>(superHero, sign);
  return std::ranges::any_of(hero->need_items, isOwned) || std::ranges::any_of(rewards, isWaiting);
}
