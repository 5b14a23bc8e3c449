#include "logic/fixsoul.h"

#include <ranges>

#include "data/template/warriorpourcardtemplate.h"
#include "data/warriortables.h"
#include "logic/datapool.h"
#include "logic/hero.h"
#include "logic/warriorbag.h"

Fixsoul::Set Fixsoul::SetOf(int id) {
  Set set;
  auto* row = RowAt<WarriorPourcardTemplate>(id);
  if (!row) return set;
  set.extraattr = row->extraattr;
  for (const Slot& slot : {Slot{row->cardId1, row->attr1}, Slot{row->cardId2, row->attr2},
                           Slot{row->cardId3, row->attr3}, Slot{row->cardId4, row->attr4}})
    if (slot.card != 0) set.slots.push_back(slot);
  return set;
}

Fixsoul::Set Fixsoul::Offered() { return SetOf(g_Hero.fixsoulId); }

bool Fixsoul::IsFull(const Set& set) {
  auto placed = g_DataPool.FixsoulCardGroup | std::views::take(set.slots.size());
  return std::ranges::find(placed, 0) == placed.end();
}

bool Fixsoul::IsPerfect() {
  const Set set = Offered();
  auto isAsked = [](const Slot& slot, Id hero) { return Template::GetWarriorNewTypeId(hero) == slot.card; };
  auto placed = g_DataPool.FixsoulCardGroup | std::views::take(set.slots.size());
  return !set.slots.empty() && std::ranges::equal(set.slots, placed, isAsked);
}

Warriors Fixsoul::GetFreeWarriors() {
  Warriors heroes = g_Hero.GetAllWarrior();
  std::erase_if(heroes, [](const WarriorPtr& hero) {
    return !MayBeGivenUp(*hero) || std::ranges::count(g_DataPool.FixsoulCardGroup, hero->GetID());
  });
  return heroes;
}

void Fixsoul::RemoveUnfit() {
  for (Id& placed : g_DataPool.FixsoulCardGroup)
    if (WarriorPtr hero = g_Hero.GetWarrior(placed); !hero || !MayBeGivenUp(*hero)) placed = 0;
}

void Fixsoul::Fill(const Set& set, Warriors heroes) {
  std::ranges::sort(heroes, {}, [](const WarriorPtr& hero) {
    return std::pair(hero->GetQuality(), hero->GetID());
  });
  for (bool onlyAsked : {true, false}) {
    for (std::size_t i = 0; i < set.slots.size(); ++i) {
      Id& placed = g_DataPool.FixsoulCardGroup[i];
      if (placed) continue;
      auto next = std::ranges::find_if(heroes, [&](const WarriorPtr& hero) {
        return !onlyAsked || hero->GetTypeID() == set.slots[i].card;
      });
      if (next == heroes.end()) continue;
      placed = (*next)->GetID();
      heroes.erase(next);
    }
  }
}
