#include "network/msgfixsoul.h"

#include "logic/fixsoul.h"
#include "logic/hero.h"

Request& CMsgFixsoul::RequestWarriorFixsoul(const std::array<Id, 4>& heroes) {
  return Ask(ACTION_WARRIOR_FIXSOUL, "ids", heroes);
}
Request& CMsgFixsoul::HeroFixsouFresh() { return Ask(ACTION_WARRIOR_FIXSOUL_REFRESH); }

void CMsgFixsoul::Process(const Json& reply) {
  const bool isPoured = reply["Action"].Int() == ACTION_WARRIOR_FIXSOUL;
  const Json info = reply[isPoured ? "info" : "Info"];
  for (Id hero : reply["delete"].As<std::vector<Id>>()) g_Hero.DelWarrior(hero);
  if (std::map<int, double> gains; isPoured && Read(info["attr"], gains)) g_Fixsoul.SetGains(gains);
  g_Fixsoul.offered = info["id"].As<int>();
  Take(info, "flush", g_Fixsoul.flush);
  g_Fixsoul.heroes = {};
  if (g_Fixsoul.Offered().slots.empty()) logerror("注灵组合不存在!id:" + std::to_string(g_Fixsoul.offered));
}

void CMsgFixsoul::OnNewDay() { g_Fixsoul.flush = 0; }
