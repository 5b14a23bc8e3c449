// The item card: a framed picture with name and count, by which every window shows what can be owned. A layout takes
// it in with {"part": "ItemCard"}; a tap on it tells about the item, unless that layout gives it a call of its own.
#pragma once

#include <optional>

#include "lib/json.h"
#include "host/object.h"

namespace ItemCard {

/// Shows an item of any kind. With `owned` the count reads "3/5": what the player has, and what is asked for.
void SetData(Ref card, Id entry, std::int64_t count = 0, bool owned = false);
/// Fills a grid or a list with cards, in the order of the items: as many as there are, or as the layout has places.
/// The third field of an item is an effect on its card.
void ShowItems(Ref cards, const Items& items);
/// The same for what a row of RewardTemplate holds, what matters most first.
void ShowReward(Ref cards, int reward);
/// Shows a rune of the player.
void SetRuneData(Ref card, Id rune, std::optional<std::int64_t> count = {});

}  // namespace ItemCard
