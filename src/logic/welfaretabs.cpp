#include "logic/welfaretabs.h"

#include <algorithm>
#include <map>

#include "logic/hero.h"

namespace {

struct Rules {
  std::function<bool()> isThere, hasDot, lasts;
};

std::map<int, Rules>& All() {
  static std::map<int, Rules> all;
  return all;
}

bool Ask(int type, std::function<bool()> Rules::*rule, bool otherwise) {
  auto rules = All().find(type);
  return rules == All().end() || !(rules->second.*rule) ? otherwise : (rules->second.*rule)();
}

}  // namespace

WelfareTab::WelfareTab(int type, std::function<bool()> isThere, std::function<bool()> hasDot,
                       std::function<bool()> lasts) {
  All()[type] = {std::move(isThere), std::move(hasDot), std::move(lasts)};
}

bool WelfareTab::IsThere(int type) { return Ask(type, &Rules::isThere, true); }
bool WelfareTab::Lasts(int type) { return IsThere(type) || Ask(type, &Rules::lasts, false); }
bool WelfareTab::HasDot(int type) { return Ask(type, &Rules::hasDot, false); }

bool WelfareTab::IsAnyThere(int page) {
  return std::ranges::any_of(FindAll<&WelfareTemplate::interface>(page),
                             [](const WelfareTemplate* tab) { return IsThere(tab->type); });
}

bool WelfareTab::HasAnyDot(int page, bool unlocked) {
  return std::ranges::any_of(FindAll<&WelfareTemplate::interface>(page),
                             [unlocked](const WelfareTemplate* tab) {
                               return HasDot(tab->type) && (!unlocked || g_Hero.GetLevel() >= tab->level);
                             });
}
