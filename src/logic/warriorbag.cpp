#include "logic/warriorbag.h"

#include "data/gamemessage.h"
#include "data/itemtables.h"
#include "data/template/itemtemplate.h"
#include "data/template/warriorcompoundtemplate.h"
#include "logic/bagmgr.h"
#include "logic/hero.h"
#include "logic/teams.h"

CWarriorBag g_WarriorBag;
CLEARED_AT_LOGIN(g_WarriorBag);

int CWarriorBag::GetSize() const { return int(g_Hero.GetWarriorsHeroType(HeroType::Storehouse).size()); }

bool IsCanActivate(int card) {
  auto* cost = FindBy<&WarriorCompoundTemplate::card>(card);
  return cost && g_Hero.IsEnoughGold(cost->gold) && g_bagMgr.HasAll(cost->subitems);
}

bool GLPrecheckBag(const Items& rewards) {
  double heroes = 0;
  for (const Item& item : rewards)
    if (auto* row = Template::GetItemTemplate(item.id); row && row->mainType == ItemMainTypes::Warrior)
      heroes += double(item.count);
  if (heroes == 0 || !g_WarriorBag.IsWarriorFull(std::int64_t(std::min(heroes, 1e9)))) return true;
  Tell("callWarriorLessBag");
  return false;
}

bool MayBeGivenUp(const Warrior& hero) {
  return hero.IsUnCultivate() && !hero.IsInFirstTeam() && !g_Teams.IsSecondTeam(hero.GetID()) &&
         !hero.IsInLordFightTeam() && !hero.IsInTrial() && !hero.IsInSecretArea();
}
