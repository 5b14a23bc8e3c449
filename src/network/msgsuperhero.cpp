#include "network/msgsuperhero.h"

#include "logic/hero.h"

void CMsgSuperHero::Process(const Json& reply) {
  switch (reply["Action"].Int()) {
    case LoginInfo: {
      g_Hero.superHero = reply["favor_time"]["type"].As<int>();
      Json user = reply["user"];
      Take(user, "favor", g_Hero.favors);
      Take(user, "reward", g_Hero.superHeroRewards);
      break;
    }
    case GetFeelValus:
      for (auto [sign, favor] : reply["favor"].As<std::map<int, int>>()) g_Hero.favors[sign] = favor;
      break;
    case GetRewards:
      if (Json entry = reply["entry"]) g_Hero.superHeroRewards.insert(entry.As<int>());
      break;
    case OpenOrClose:
      g_Hero.superHero = reply["type"].As<int>();
      g_Hero.favors.clear();
      g_Hero.superHeroRewards.clear();
      break;
  }
}
