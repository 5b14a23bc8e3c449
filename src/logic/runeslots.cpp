#include "logic/runeslots.h"

#include <limits>
#include <ranges>

#include "data/template/runeopentemplate.h"
#include "lib/lookup.h"
#include "logic/herorunebag.h"

namespace {

auto Places() { return std::views::iota(1, RuneSlots::kCount + 1); }

}  // namespace

int RuneSlots::OpenLevel(int place) {
  auto* row = Find<RuneOpenTemplate>(place);
  return row ? row->lv : std::numeric_limits<int>::max();
}

bool RuneSlots::IsOpen(const Warrior& hero, int place) { return hero.GetLevel() >= OpenLevel(place); }

Id RuneSlots::WornIn(const Warrior& hero, int place) {
  return hero.data.rune ? ValueAt(*hero.data.rune, place) : 0;
}

bool RuneSlots::HasEmpty(const Warrior& hero) {
  return hero.data.rune && std::ranges::any_of(Places(), [&](int place) {
           return IsOpen(hero, place) && WornIn(hero, place) == 0;
         });
}

bool RuneSlots::WearsAny(const Warrior& hero) {
  return std::ranges::any_of(Places(), [&](int place) { return WornIn(hero, place) != 0; });
}

bool RuneSlots::WearsType(const Warrior& hero, int type) {
  return std::ranges::any_of(Places(), [&](int place) {
    const CHeroRune* rune = g_HeroRuneBag.GetRuneByID(WornIn(hero, place));
    return rune && IsOpen(hero, place) && rune->GetTemplate()->type == type;
  });
}

std::vector<Id> RuneSlots::FillEmpty(const Warrior& hero) {
  std::vector<CHeroRune> free = g_HeroRuneBag.GetNotWearRunes();
  if (!HasEmpty(hero) || free.empty()) return {};
  std::ranges::stable_sort(free, std::greater{},
                           [](const CHeroRune& rune) { return rune.GetAllProperty().GetPower(); });
  std::vector<Id> runes;
  std::set<int> types;
  for (int place : Places()) {
    runes.push_back(WornIn(hero, place));
    if (const CHeroRune* rune = g_HeroRuneBag.GetRuneByID(runes.back()))
      types.insert(rune->GetTemplate()->type);
  }
  for (int place : Places()) {
    Id& rune = runes[std::size_t(place - 1)];
    if (rune != 0 || !IsOpen(hero, place)) continue;
    auto best = std::ranges::find_if(
        free, [&](const CHeroRune& other) { return !types.contains(other.GetTemplate()->type); });
    if (best == free.end()) break;
    rune = best->id;
    types.insert(best->GetTemplate()->type);
  }
  return runes;
}
