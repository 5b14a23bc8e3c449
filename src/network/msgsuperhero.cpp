#include "network/msgsuperhero.h"

#include "logic/superhero.h"
#include "logic/welfactivitymgr.h"

namespace {

/// Which heroes are there, and for how long.
void SetEvent(const Json& event) {
  g_SuperHeroes.superHero = event["type"].As<int>();
  g_WelfActivityMgr.SetEventTime(ActivityType::SuperHero, event["left_time"].Number());
}

}  // namespace

void CMsgSuperHero::Process(const Json& reply) {
  switch (reply["Action"].Int()) {
    case LoginInfo: {
      SetEvent(reply["favor_time"]);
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
      SetEvent(reply);
      g_SuperHeroes.favors.clear();
      g_SuperHeroes.superHeroRewards.clear();
      break;
  }
}
