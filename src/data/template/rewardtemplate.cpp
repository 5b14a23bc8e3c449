/*
 * Expands a reward id into its items, with amounts worked out for the player's current level.
 */
#include "data/template/rewardtemplate.h"

#include "lib/formula.h"
#include "logic/hero.h"

namespace {

constexpr Id kExperience = 4;

std::int64_t Count(const RewardTemplate& row) {
  double count = std::floor(Evaluate(row.itemCount, {{"Lv", g_Hero.GetLevel()}}).value_or(0));
  // A failed formula, NaN, or a value below 1 or from 1e15 up gives 0; 7.5 gives 7.
  return count > 0 && count < 1e15 ? static_cast<std::int64_t>(count) : 0;
}

}  // namespace

std::vector<Reward> Template::GetRewards(int reward) {
  std::vector<Reward> rewards;
  for (auto* row : FindAll<&RewardTemplate::rewardEntry>(reward)) rewards.push_back({row->itemEntry, Count(*row), row->showPrority});
  // Experience goes last; the others keep their order.
  std::ranges::stable_partition(rewards, [](const Reward& item) { return item.itemEntry != kExperience; });
  return rewards;
}

Items Template::GetRewardItems(int reward) {
  std::vector<Reward> rewards = GetRewards(reward);
  // Highest priority first. Ties keep the order of GetRewards, so experience is last only among
  // its equals.
  std::ranges::stable_sort(rewards, std::greater{}, &Reward::showPrority);
  Items items;
  for (const Reward& item : rewards) items.push_back({item.itemEntry, item.itemCount, 0});
  return items;
}
