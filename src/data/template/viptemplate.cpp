/*
 * Answers what a VIP level grants by reading one row per right and one column per level. GetEffect
 * does that lookup and the other queries build on it, so the cap from MaxLevel, which depends on
 * the build, reaches them all.
 */
#include "data/template/viptemplate.h"

#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "host/scripthelp.h"

namespace {

constexpr int VipTemplate::*kLevels[] = {
    &VipTemplate::level0,  &VipTemplate::level1,  &VipTemplate::level2,  &VipTemplate::level3,
    &VipTemplate::level4,  &VipTemplate::level5,  &VipTemplate::level6,  &VipTemplate::level7,
    &VipTemplate::level8,  &VipTemplate::level9,  &VipTemplate::level10, &VipTemplate::level11,
    &VipTemplate::level12, &VipTemplate::level13, &VipTemplate::level14, &VipTemplate::level15,
};
static_assert(std::size(kLevels) == VipTemplate::kTopLevel + 1);

}  // namespace

int VipTemplate::MaxLevel() { return ConstantTemplate.IsNullWarriorsSSR ? 13 : kTopLevel; }

// An unknown right or a negative level yields 0.
int VipTemplate::GetEffect(int level, int right) {
  auto* row = Find<VipTemplate>(right);
  return row && level >= 0 ? row->*kLevels[std::min(level, MaxLevel())] : 0;
}

int VipTemplate::FuncEffect(int level, int right) {
  // The shorter build takes its players' higher levels as its own highest.
  if (ConstantTemplate.IsNullWarriorsSSR) level = std::min(level, MaxLevel());
  return level <= MaxLevel() ? GetEffect(level, right) : 0;
}

// Only the exact value 1 counts; a level where the right holds 5 isn't matched.
std::optional<int> VipTemplate::GetOpenLevel(int right) {
  for (int level = 0; level <= MaxLevel(); ++level)
    if (GetEffect(level, right) == 1) return level;
  return {};
}

// The bar starts anew at each level: if level 3 begins at 200 and level 4 at 500, a score of 250
// at level 3 shows 50 of 300. At kTopLevel it stays full.
std::optional<VipTemplate::Progress> VipTemplate::VipSliderLabel(int level, std::int64_t score) {
  bool top = level >= kTopLevel;
  std::int64_t total = top ? NeedVipExp(MaxLevel()) : GapNeedVipExp(level + 1);
  std::int64_t shown = top ? total : std::max<std::int64_t>(score - NeedVipExp(level), 0);
  if (total <= 0) {
    logerror("VipSliderLabel showMaxExp is error! showMaxExp = 0");
    return {};
  }
  return Progress{GameMessage("VIPSLIDER_LABEL", shown, total),
                  static_cast<double>(shown) / static_cast<double>(total)};
}

int VipTemplate::GetNextRewardRateVipLevel(int rate) {
  // Levels above MaxLevel repeat its value, so they can't be the first to match.
  for (int level = 1; level <= kTopLevel; ++level)
    if (GetEffect(level, VipRightsTypes::GveRewardRate) > rate) return level;
  return -1;
}
