#include "logic/rewards.h"

#include <algorithm>
#include <utility>

#include "data/constanttemplate.h"
#include "data/datadef.h"
#include "host/panels.h"
#include "host/scripthelp.h"
#include "lib/lookup.h"
#include "logic/hero.h"

CRewards g_Rewards;
CLEARED_AT_LOGIN(g_Rewards);

namespace {

/// More than anybody can win: sums of it still fit.
constexpr std::int64_t kMost = 1'000'000'000'000'000;

std::vector<std::function<bool(const Items&)>>& Keepers() {
  static std::vector<std::function<bool(const Items&)>> keepers;
  return keepers;
}

void AddTo(Items& to, const Item& reward) {
  auto found = std::ranges::find(to, reward.id, &Item::id);
  if (found == to.end()) found = to.insert(to.end(), Item{reward.id});
  found->count = std::min(found->count + std::min(reward.count, kMost), kMost);
}

}  // namespace

RewardKeeper::RewardKeeper(std::function<bool(const Items&)> keep) { Keepers().push_back(std::move(keep)); }

bool RewardKeeper::Keep(const Items& rewards) {
  return std::ranges::any_of(Keepers(), [&](const auto& keep) { return keep(rewards); });
}

Items AddedUp(const Items& items) {
  Items sums;
  for (const Item& item : items) AddTo(sums, item);
  return sums;
}

void ShowRewards(const Items& rewards, std::function<void()> then) {
  g_Rewards.rewards.clear();
  if (then) g_Rewards.next = std::move(then);
  ShowMoreRewards(rewards);
}

void ShowMoreRewards(const Items& rewards) {
  g_Rewards.Add(rewards);
  UIUtility::ShowPanel("GetItemPanel");
}

void ShowGiftPackage(const Items& package) {
  g_Rewards.AddPackage(package);
  UIUtility::ShowPanel("GetItemPanel");
}

void CRewards::Add(const Items& more) {
  Items items, runesAndMechs;
  for (const Item& reward : more) {
    if (reward.id <= 0 || reward.count <= 0) continue;
    bool last = ConstantTemplate.IsHeroRuneID(reward.id) || ConstantTemplate.IsHeroTreasureID(reward.id);
    AddTo(last ? runesAndMechs : items, reward);
  }
  rewards.insert(rewards.end(), items.begin(), items.end());
  rewards.insert(rewards.end(), runesAndMechs.begin(), runesAndMechs.end());
}

void CRewards::AddPackage(const Items& more) { package.insert(package.end(), more.begin(), more.end()); }

void CRewards::Keep(const Items& won) {
  for (const Item& item : won) AddTo(kept, item);
}

void CRewards::ShowKept() {
  if (HasKept()) ShowMoreRewards(std::exchange(kept, {}));
}

void CRewards::NoteBalances() {
  for (Id currency : {ShopMoneyType::Gold, ShopMoneyType::Diamond})
    before[currency] = g_Hero.GetCurrency(currency);
}

std::int64_t CRewards::Told(Id currency) const {
  const std::int64_t balance = g_Hero.GetCurrency(currency);
  auto won = std::ranges::find(kept, currency, &Item::id);
  if (won == kept.end()) return balance;
  return std::max(balance - won->count, std::min(balance, ValueAt(before, currency)));
}

Items CRewards::TakePage(std::size_t most) {
  Items& shown = package.empty() ? rewards : package;
  auto end = shown.begin() + std::min(most, shown.size());
  Items page(shown.begin(), end);
  shown.erase(shown.begin(), end);
  return page;
}

void CRewards::OnClosed() {
  package.clear();
  rewards.clear();
  // Once the window is gone, since what follows may open it again. The next login does without.
  if (next) ScriptHelp::StartCoroutine({0.0, std::exchange(next, {})});
}
