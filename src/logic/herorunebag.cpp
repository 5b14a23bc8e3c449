#include "logic/herorunebag.h"

#include <algorithm>

#include "host/scripthelp.h"
#include "lib/lookup.h"

CHeroRuneBag g_HeroRuneBag;
CLEARED_AT_LOGIN(g_HeroRuneBag);

void CHeroRuneBag::UpdateBag(const std::vector<CHeroRune>& runes) {
  for (const CHeroRune& rune : runes) {
    if (rune.id <= 0) logerror("a rune without an id");
    else if (!rune.GetTemplate()) logerror("符文类型不存在，id:" + std::to_string(rune.runeid));
    else RuneBag[rune.id] = rune;
  }
}

void CHeroRuneBag::DeleteBag(const std::vector<Id>& runes) {
  for (Id rune : runes) RuneBag.erase(rune);
}

const CHeroRune* CHeroRuneBag::GetRuneByID(Id id) const { return Lookup(RuneBag, id); }

int CHeroRuneBag::GetCount() const {
  return int(std::ranges::count_if(RuneBag, [](const auto& entry) { return entry.second.iswear != 1; }));
}

std::vector<CHeroRune> CHeroRuneBag::GetNotWearRunes() const {
  std::vector<CHeroRune> runes;
  for (const auto& [id, rune] : RuneBag)
    if (rune.iswear != 1) runes.push_back(rune);
  std::ranges::stable_sort(runes, {}, [](const CHeroRune& rune) {
    return std::tuple(-rune.GetTemplate()->quality, rune.runeid, -std::int64_t(rune.enhanceLv));
  });
  return runes;
}

std::vector<CHeroRune> CHeroRuneBag::GetResolveRunes() const {
  std::vector<CHeroRune> runes = GetNotWearRunes();
  std::erase_if(runes, [](const CHeroRune& rune) { return rune.lock == 1; });
  std::ranges::stable_sort(runes, {}, [](const CHeroRune& rune) {
    return std::pair(rune.GetTemplate()->quality, rune.enhanceLv);
  });
  return runes;
}

bool CHeroRuneBag::HasFreeRuneBesides(const std::set<int>& types) const {
  return std::ranges::any_of(RuneBag, [&](const auto& entry) {
    const CHeroRune& rune = entry.second;
    return rune.iswear != 1 && !types.contains(rune.GetTemplate()->type);
  });
}

CHeroRune CHeroRuneBag::GetNewest(Id kind) const {
  CHeroRune newest{.runeid = int(kind)};
  for (const auto& [id, rune] : RuneBag)
    if (rune.runeid == kind) newest = rune;
  return newest;
}
