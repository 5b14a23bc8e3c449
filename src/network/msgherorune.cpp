#include "network/msgherorune.h"

#include "logic/herorunebag.h"

void CMsgHeroRune::Process(const Json& reply) {
  int action = int(reply["Action"].Int());
  if (action == ACTION_BAG) g_HeroRuneBag = {};
  if (action == ACTION_BAG || action == ACTION_UPDATE) g_HeroRuneBag.UpdateBag(reply["Info"].As<std::vector<CHeroRune>>());
}
