#include "logic/datapool.h"

#include <algorithm>
#include <utility>

#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "host/panels.h"
#include "host/scripthelp.h"

CDataPool g_DataPool;
CLEARED_AT_LOGIN(g_DataPool);

namespace {

constexpr std::string_view kPushTags[] = {"pk", "boss", "qiexigua"};

/// More than anybody can win: sums of it still fit.
constexpr std::int64_t kMost = 1'000'000'000'000'000;

void Add(Items& to, const Item& reward) {
  auto found = std::ranges::find(to, reward.id, &Item::id);
  if (found == to.end()) found = to.insert(to.end(), Item{reward.id});
  found->count = std::min(found->count + std::min(reward.count, kMost), kMost);
}

}  // namespace

void CDataPool::Init() {
  for (int tag = 1; tag <= std::ssize(kPushTags); ++tag)
    SetPushTag(tag, ScriptHelp::GetPreference(kPushTags[tag - 1], "true") == "true");
}

void CDataPool::SetRewardData(const Items& rewards) {
  Items items, runesAndMechs;
  for (const Item& reward : rewards) {
    if (reward.id <= 0 || reward.count <= 0) continue;
    bool last = ConstantTemplate.IsHeroRuneID(reward.id) || ConstantTemplate.IsHeroTreasureID(reward.id);
    Add(last ? runesAndMechs : items, reward);
  }
  comRewardList.insert(comRewardList.end(), items.begin(), items.end());
  comRewardList.insert(comRewardList.end(), runesAndMechs.begin(), runesAndMechs.end());
}

void CDataPool::OpenGiftPackage(const Items& package) {
  giftPackage.insert(giftPackage.end(), package.begin(), package.end());
}

Items CDataPool::TakeRewardPage(std::size_t most) {
  Items& rewards = giftPackage.empty() ? comRewardList : giftPackage;
  auto end = rewards.begin() + std::min(most, rewards.size());
  Items page(rewards.begin(), end);
  rewards.erase(rewards.begin(), end);
  return page;
}

void CDataPool::OnRewardsClosed() {
  giftPackage.clear();
  comRewardList.clear();
  // Once the window is gone, since what follows may open it again. The next login does without.
  if (auto next = std::exchange(funCallbak, {})) ScriptHelp::StartCoroutine({0.0, std::move(next)});
}

bool CDataPool::IsShowAnnunciate() const {
  return bShowAnnunciate || std::ranges::any_of(ConstantTemplate.SPECIAL_UI, UIUtility::IsPanelShowing);
}

void CDataPool::SetPushTag(int position, bool on) {
  if (position < 1 || position > std::ssize(kPushTags)) return;
  std::string_view tag = kPushTags[position - 1];
  pushTags[position - 1] = on;
  ScriptHelp::SetPreference(tag, on ? "true" : "false");
  ScriptHelp::Record("SetPushTag", tag, on);
}

bool CDataPool::GetPushTag(int position) const {
  return position >= 1 && position <= std::ssize(pushTags) && pushTags[position - 1];
}
