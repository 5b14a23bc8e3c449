#include "logic/herorunebag.h"

#include "host/scripthelp.h"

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
