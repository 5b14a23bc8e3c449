#include "ui/tabs.h"

#include <vector>

#include "lib/format.h"
#include "logic/hero.h"

namespace {

struct Lock {
  Ref tab;
  int level;
};
std::vector<Lock> locks;

}  // namespace

void LockTab(Ref tab, int level) {
  std::erase_if(locks, [tab](const Lock& lock) { return lock.tab == tab; });
  locks.push_back({tab, level});
  tab->touch["locked"] = Format("Toast(\"ActivityLevelLimit\",%d)", level);
  RefreshTabLocks();
}

void RefreshTabLocks() {
  std::erase_if(locks, [](const Lock& lock) { return !lock.tab; });
  for (const Lock& lock : locks) lock.tab->locked = g_Hero.GetLevel() < lock.level;
}
