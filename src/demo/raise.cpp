// How heroes are raised: levels, breaks, cards and destiny, at the prices of the tables.
#include "data/constanttemplate.h"
#include "data/template/warriorbreaktemplate.h"
#include "data/template/warriordestinytemplate.h"
#include "data/template/warriorleveltemplate.h"
#include "data/warriortables.h"
#include "demo/heroes.h"
#include "demo/mechs.h"
#include "demo/player.h"

namespace Demo {

namespace {

constexpr Id kBreakStone = 10002;

/// Who has come some way has found what some breaks, a next card and some destiny ask for.
const AtFirst findMaterials("raise", [] {
  if (HasComeFar()) Give({{kBreakStone, 300}, {10004, 150}, {1011, 200}, {1012, 120}, {20033, 60}});
});

/// Takes the price of a step; `raise` does it.
template <class Raise>
void Step(Json ask, Hero& hero, Items cost, std::int64_t gold, Raise raise) {
  cost.push_back({kGold, gold, 0});
  if (!PayFor(hero, cost)) return Refuse(ask);
  raise();
  Reply(ask, {{"warid", hero.entry}});
}

void RaiseLevel(Json ask, int levels, bool isRebirth) {
  Hero* hero = HeroOf(ask["warriorID"]);
  if (!hero) return Refuse(ask);
  Items cost;
  std::int64_t gold = 0;
  for (int level = hero->level + 1; level <= hero->level + levels; ++level) {
    auto* row = Find<WarriorLevelTemplate>(level);
    if (!row || (row->transferlv > 0) != isRebirth) return Refuse(ask);
    if (level > me->level * ConstantTemplate.HeroLevelUpMultiple) return Refuse(ask);
    gold += row->gold;
    if (!row->items.empty()) cost.push_back(row->items.front());
  }
  Step(ask, *hero, cost, gold, [&] { hero->level += levels; });
}

const Answers levels(WARRIOR, 60,
                     [](Json ask) { RaiseLevel(ask, std::clamp(ask["count"].As<int>(), 1, 5), false); });
const Answers rebirth(WARRIOR, 70, [](Json ask) { RaiseLevel(ask, 1, true); });

const Answers breaks(WARRIOR, 20, [](Json ask) {
  Hero* hero = HeroOf(ask["warriorID"]);
  auto* row =
      hero ? Template::GetHeroBreak(Template::GetWarriorNewTypeId(hero->entry), 1LL + hero->stars) : nullptr;
  if (!row || hero->level < row->level) return Refuse(ask);
  Step(ask, *hero, row->item, row->glod, [&] { ++hero->stars; });
});

const Answers cards(WARRIOR, 21, [](Json ask) {
  Hero* hero = HeroOf(ask["warriorID"]);
  auto* row = hero ? Template::GetNextQuality(hero->entry) : nullptr;
  if (!row || hero->stars < row->breakLv) return Refuse(ask);
  Items cost = row->items;
  cost.push_back({kGold, row->gold, 0});
  if (!PayFor(*hero, cost)) return Refuse(ask);
  const Hero& next = ChangeCard(*hero, row->nextcard);
  Message answer{{"entry", next.entry}};
  if (auto mech = mechs->all.find(next.cimelia); mech != mechs->all.end()) {
    mech->second.inWarrior = next.entry;
    answer["TreasureInfo"] = ToJson(mech->second);
  }
  Reply(ask, answer);
});

const Answers destiny(WARRIOR, 61, [](Json ask) {
  Hero* hero = HeroOf(ask["warid"]);
  auto* row = hero ? Template::GetHeroDestiny(Template::GetWarriorNewTypeId(hero->entry), 1LL + hero->destiny)
                   : nullptr;
  if (!row || hero->level < row->wlevel) return Refuse(ask);
  Step(ask, *hero, row->subitem, row->gold, [&] { ++hero->destiny; });
});

}  // namespace

}  // namespace Demo
