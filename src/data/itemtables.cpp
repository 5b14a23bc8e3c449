/*
 * Turns the item, reward and bag tables into what callers display. GetItemTemplate asks
 * ConstantTemplate what kind of id it has; equipment and mechs are converted to items once and
 * served from a cache. GetRewards works out the counts for a level, and GetRewardItems reorders
 * its result for display.
 */
#include "data/itemtables.h"

#include "data/constanttemplate.h"
#include "data/template/equiptemplate.h"
#include "data/template/treasuretemplate.h"
#include "lib/formula.h"

namespace {

// The price comes from param1, and getway stays unset for equipment.
ItemTemplate AsItem(const EquipTemplate& piece) {
  ItemTemplate item{.entry = piece.entry, .name = piece.name, .icon = piece.icon, .quality = piece.quality};
  item.hyperlink = piece.hyperlink;
  item.hdesc = piece.hdesc;
  item.desc = piece.desc;
  item.price = piece.param1;
  return item;
}

ItemTemplate AsItem(const TreasureTemplate& mech) {
  ItemTemplate item{.entry = mech.cimelia, .name = mech.name, .icon = mech.icon, .quality = mech.quality};
  item.hyperlink = mech.hyperlink;
  item.desc = mech.desc;
  item.getway = mech.getway;
  return item;
}

/// Rows of another table as items. They are made once.
template <auto Key>
const ItemTemplate* Other(Id id) {
  using Row = decltype(detail::RowOf(Key));
  // Each Key has its own copy of these two statics, so equipment and mechs are cached and
  // refreshed separately.
  static std::unordered_map<Id, ItemTemplate> items;
  static int version = -1;
  // A new version of the table rebuilds the whole cache. Clearing it destroys the old items, so a
  // pointer returned earlier must not be kept across a reload.
  if (version != g_Table<Row>.version) {
    items.clear();
    for (const Row& row : Rows<Row>()) items.try_emplace(row.*Key, AsItem(row));
    version = g_Table<Row>.version;
  }
  auto found = items.find(id);
  return found == items.end() ? nullptr : &found->second;
}

constexpr Id kExperience = 4;

std::int64_t Count(const RewardTemplate& row, int level) {
  // itemCount is a formula in Lv, rounded down: 7.9 gives 7. A formula that fails counts as 0, and
  // so does NaN, since it fails both comparisons below. The upper bound keeps the cast within the
  // range of the integer.
  double count = std::floor(Evaluate(row.itemCount, {{"Lv", level}}).value_or(0));
  return count > 0 && count < 1e15 ? static_cast<std::int64_t>(count) : 0;
}

}  // namespace

Items ToItems(const std::map<Id, std::int64_t>& counts) {
  Items items;
  for (auto [id, count] : counts)
    if (count > 0) items.push_back({id, count, 0});
  return items;
}

const ItemTemplate* Template::GetItemTemplate(Id id) {
  if (ConstantTemplate.IsTeamEquipID(id)) return Other<&EquipTemplate::entry>(id);
  if (ConstantTemplate.IsHeroTreasureID(id)) return Other<&TreasureTemplate::cimelia>(id);
  return Find<ItemTemplate>(id);
}

std::vector<Reward> Template::GetRewards(int reward, int level) {
  std::vector<Reward> rewards;
  for (auto* row : FindAll<&RewardTemplate::rewardEntry>(reward))
    rewards.push_back({row->itemEntry, Count(*row, level), row->showPrority});
  // Being stable, the partition moves the experience to the end without disturbing the table's
  // order among the rest.
  std::ranges::stable_partition(rewards, [](const Reward& item) { return item.itemEntry != kExperience; });
  return rewards;
}

Items Template::GetRewardItems(int reward, int level) {
  std::vector<Reward> rewards = GetRewards(reward, level);
  // Rewards of equal showPrority keep the order of GetRewards, so experience comes last only among
  // its equals here.
  std::ranges::stable_sort(rewards, std::greater{}, &Reward::showPrority);
  Items items;
  for (const Reward& item : rewards) items.push_back({item.itemEntry, item.itemCount, 0});
  return items;
}

const BagSizeDiamondTemplate* Template::GetNextBagDataBySize(BagSizeType::Type bag, int size) {
  // The current step is found by its size, the next by level + 1, so a size that belongs to no
  // step gives nullptr.
  auto* now = FindBy<&BagSizeDiamondTemplate::type, &BagSizeDiamondTemplate::size>(bag, size);
  return now ? FindBy<&BagSizeDiamondTemplate::type, &BagSizeDiamondTemplate::level>(bag, now->level + 1)
             : nullptr;
}

int Template::GetBagSizeByLevelAndType(BagSizeType::Type bag, int level) {
  auto* step = FindBy<&BagSizeDiamondTemplate::type, &BagSizeDiamondTemplate::level>(bag, level);
  return step ? step->size : 0;
}

int Template::GetMaxBagSizeByType(BagSizeType::Type bag) {
  // Takes the type's last row, which relies on the table listing the largest size last.
  auto& steps = FindAll<&BagSizeDiamondTemplate::type>(bag);
  return steps.empty() ? 0 : steps.back()->size;
}
