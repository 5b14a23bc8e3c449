// Mechs: won and worn.
#include "demo/mechs.h"

#include "data/constanttemplate.h"
#include "demo/heroes.h"
#include "demo/player.h"

namespace Demo {

Kept<Mechs> mechs("mechs");

namespace {

constexpr int WARRIOR = 107, ALL = 73;

CTreasure* MechOf(Id id) {
  auto mech = mechs->all.find(id);
  return mech == mechs->all.end() ? nullptr : &mech->second;
}

/// Blocks of a size lie on one stack.
void Add(Id kind, std::int64_t count) {
  const TreasureTemplate* row = FindBy<&TreasureTemplate::cimelia>(kind);
  if (!row || count <= 0) return;
  if (row->type == 1) {
    for (; count > 0; --count) {
      const Id id = ++mechs->last;
      mechs->all[id] = {.entry = id, .cimeliaId = kind};
    }
    return;
  }
  for (auto& [id, mech] : mechs->all)
    if (mech.cimeliaId == kind) return void(mech.counts = mech.GetCount() + int(count));
  const Id id = ++mechs->last;
  mechs->all[id] = {.entry = id, .cimeliaId = kind, .counts = int(count)};
}

const Takes takesMechs([](Id item) { return ConstantTemplate.IsHeroTreasureID(item); },
                       [](Id kind, std::int64_t count) {
                         Add(kind, count);
                         TellMechs();
                       });

/// Who has come some way has found a few.
void Begin() {
  if (mechs->last > Mechs().last || me->level < 100) return;
  for (auto [kind, count] : {std::pair(70201, 3), {70302, 1}, {70403, 1}, {70501, 1}, {71201, 9}, {71301, 2}})
    Add(kind, count);
}

const AtLogin tellMechs([] {
  Begin();
  // Whose hero has left is free again.
  for (auto& [id, mech] : mechs->all) mech.inWarrior = 0;
  for (auto& [id, hero] : heroes->all)
    if (CTreasure* mech = MechOf(hero.cimelia)) mech->inWarrior = id;
  TellMechs();
});

const Answers wear(WARRIOR, 74, [](Json ask) {
  auto hero = heroes->all.find(ask["warriorId"].Int());
  CTreasure* mech = MechOf(ask["entry"].Int());
  if (hero == heroes->all.end() || !mech || mech->IsExpMech()) return Refuse(ask);
  if (CTreasure* before = MechOf(hero->second.cimelia)) before->inWarrior = 0;
  Message answer;
  if (auto other = heroes->all.find(mech->inWarrior); other != heroes->all.end() && other != hero) {
    other->second.cimelia = 0;
    answer["oldWarriorInfo"] = ToJson(other->second);
  }
  mech->inWarrior = hero->first;
  hero->second.cimelia = mech->entry;
  answer["warriorInfo"] = ToJson(hero->second);
  TellMechs();
  Reply(ask, answer);
});

}  // namespace

void TellMechs() {
  boost::json::array list;
  for (auto& [id, mech] : mechs->all) list.push_back(ToJson(mech));
  Send(WARRIOR, ALL, {{"AllTreasure", list}});
}

}  // namespace Demo
