#include "network/msgherorune.h"

#include "logic/herorunebag.h"
#include "ui/prompt/promptmgr.h"

void CMsgHeroRune::Process(const Json& reply) {
  int action = int(reply["Action"].Int());
  if (action != ACTION_BAG && action != ACTION_UPDATE) return;
  if (action == ACTION_BAG) g_HeroRuneBag = {};
  g_HeroRuneBag.UpdateBag(reply["Info"].As<std::vector<CHeroRune>>());
  PromptMgr::FreshPrompt("MainPanel", {PromptType::Warrior});
}
