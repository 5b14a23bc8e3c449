// Items, rewards and bags where reading their tables takes more than a look-up.
#pragma once

#include <map>

#include "data/template/bagsizediamondtemplate.h"
#include "data/template/itemtemplate.h"
#include "data/template/rewardtemplate.h"

struct Reward {
  Id itemEntry;
  std::int64_t itemCount;
  int showPrority;  ///< most windows show the highest first
};

/// What has been counted up by item, without what comes to nothing.
Items ToItems(const std::map<Id, std::int64_t>& counts);

namespace Template {

/// What there is to show of an item of any kind. Equipment and mechs come with what they have in common with
/// items: name, icon, quality, texts, ways to get it, price. nullptr for an id that nothing has.
const ItemTemplate* GetItemTemplate(Id id);

/// The items of a reward for a player of that level, in the order of the table, the experience last. Empty
/// for an unknown one.
std::vector<Reward> GetRewards(int reward, int level);
/// The same as windows show them, what matters most first.
Items GetRewardItems(int reward, int level);

/// The step after the one at which a bag has that size; nullptr when there is none.
const BagSizeDiamondTemplate* GetNextBagDataBySize(BagSizeType::Type bag, int size);
int GetBagSizeByLevelAndType(BagSizeType::Type bag, int level);  ///< 0 for a level that does not exist
int GetMaxBagSizeByType(BagSizeType::Type bag);

}  // namespace Template
