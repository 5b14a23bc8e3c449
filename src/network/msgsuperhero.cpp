#include "network/msgsuperhero.h"

#include "logic/superhero.h"

void CMsgSuperHero::Process(const Json& reply) {
  switch (reply["Action"].Int()) {
    case LoginInfo: {
      g_SuperHeroes.superHero = reply["favor_time"]["type"].As<int>();
      Json user = reply["user"];
      Take(user, "favor", g_SuperHeroes.favors);
      Take(user, "reward", g_SuperHeroes.superHeroRewards);
      break;
    }
    case GetFeelValus:
      for (auto [sign, favor] : reply["favor"].As<std::map<int, int>>()) g_SuperHeroes.favors[sign] = favor;
      break;
    case GetRewards:
      if (Json entry = reply["entry"]) g_SuperHeroes.superHeroRewards.insert(entry.As<int>());
      break;
    case OpenOrClose:
      g_SuperHeroes.superHero = reply["type"].As<int>();
      g_SuperHeroes.favors.clear();
      g_SuperHeroes.superHeroRewards.clear();
      break;
  }
}
