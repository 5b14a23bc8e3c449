#include "logic/herorunebag.h"

#include <algorithm>

#include "host/scripthelp.h"

CHeroRuneBag g_HeroRuneBag;
CLEARED_AT_LOGIN(g_HeroRuneBag);

void CHeroRuneBag::UpdateBag(const std::vector<CHeroRune>& runes) {
  for (const CHeroRune& rune : runes) {
    if (rune.GetTemplate()) RuneBag[rune.id] = rune;
    else logerror("符文类型不存在，id:" + std::to_string(rune.runeid));
  }
}

const CHeroRune* CHeroRuneBag::GetRuneByID(Id id) const {
  auto rune = RuneBag.find(id);
  return rune == RuneBag.end() ? nullptr : &rune->second;
}

int CHeroRuneBag::GetCount() const {
  return int(std::ranges::count_if(RuneBag, [](const auto& entry) { return entry.second.iswear != 1; }));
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
