#include "network/msgherorune.h"

#include "logic/herorunebag.h"

void CMsgHeroRune::Process(const Json& reply) {
  const int action = reply["Action"].As<int>();
  if (action == ACTION_BAG) g_HeroRuneBag = {};
  if (action == ACTION_BAG || action == ACTION_UPDATE)
    g_HeroRuneBag.UpdateBag(reply["Info"].As<std::vector<CHeroRune>>());
  if (action == ACTION_RECYCLE) g_HeroRuneBag.DeleteBag(reply["resolveIds"].As<std::vector<Id>>());
}

Request& CMsgHeroRune::CreateWear(Id hero, Id rune) { return Ask(ACTION_WEAR, "warids", hero, "id", rune); }

Request& CMsgHeroRune::CreateAutoWear(Id hero, const std::vector<Id>& runes) {
  return Ask(ACTION_AUTO_WEAR, "warids", hero, "ids", runes);
}

Request& CMsgHeroRune::CreateRemove(Id hero, const std::vector<Id>& runes) {
  return Ask(ACTION_REMOVE, "warids", hero, "ids", runes);
}

Request& CMsgHeroRune::CreateRecycle(const std::vector<Id>& runes) {
  return Ask(ACTION_RECYCLE, "ids", runes);
}

Request& CMsgHeroRune::CreateLock(Id rune) { return Ask(ACTION_LOCK, "id", rune); }

Request& CMsgHeroRune::CreateEnhanceUp(Id hero, Id rune) {
  return Ask(ACTION_ENHANCE, "id", rune, "warid", hero);
}
