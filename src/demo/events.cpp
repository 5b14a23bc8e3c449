// Three heroes whose favour can be won in ./play.
#include "data/template/superheroesfavortemplate.h"
#include "data/template/superheroestemplate.h"
#include "demo/player.h"

namespace Demo {

namespace {

constexpr int SUPERHERO = 166;
constexpr double kDay = 86400;
constexpr int kVariant = 1;

struct Events {
  std::map<int, int> favor;
  std::set<int> boxes;
};
Kept<Events> events("events");

const AtLogin tell([] {
  Send(SUPERHERO, 1,
       {{"favor_time", {{"left_time", 3 * kDay}, {"type", kVariant}}},
        {"user", {{"favor", ToJson(events->favor)}, {"reward", ToJson(events->boxes)}}}});
}, AtLogin::Player);
const AtFirst gifts("events", [] { Give({{2004, 45}}); });

const Answers give(SUPERHERO, 2, [](Json ask) {
  const int sign = ask["sign"].As<int>();
  auto* hero = FindBy<&SuperHeroesTemplate::type, &SuperHeroesTemplate::sign>(kVariant, sign);
  if (!hero || !Pay(hero->need_items)) return Refuse(ask);
  constexpr int kFavorOfGift = 40;
  events->favor[sign] += kFavorOfGift * hero->favor_value.first / 5;
  Reply(ask, {{"favor", {{std::to_string(sign), events->favor[sign]}}}});
});

const Answers open(SUPERHERO, 3, [](Json ask) {
  using Row = SuperHeroesFavorTemplate;
  for (const Row* row : FindAll<&Row::type, &Row::sign>(kVariant, ask["sign"].As<int>())) {
    if (row->pos != ask["pos"].Int() || events->favor[row->sign] < row->value) continue;
    if (!events->boxes.insert(row->entry).second) break;
    Reward(row->prize);
    return Reply(ask, {{"entry", row->entry}});
  }
  Refuse(ask);
});

}  // namespace

}  // namespace Demo
