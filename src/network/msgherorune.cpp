#include "network/msgherorune.h"

#include "logic/herorunebag.h"
#include "logic/promptmgr.h"

void CMsgHeroRune::Process(const Json& reply) {
  int action = reply["Action"].As<int>();
  if (action != ACTION_BAG && action != ACTION_UPDATE) return;
  if (action == ACTION_BAG) g_HeroRuneBag = {};
  g_HeroRuneBag.UpdateBag(reply["Info"].As<std::vector<CHeroRune>>());
  PromptMgr::FreshPrompt("MainPanel", {PromptType::Warrior});
}
