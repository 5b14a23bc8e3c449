// The item card: a framed picture with name and count, by which every window shows what can be owned. A
// layout takes it in with {"part": "ItemCard"}; a tap on it tells about the item, unless that layout gives it
// a call of its own. Cards that somebody receives come in with `cards->PlayTweens()`.
#pragma once

#include <optional>

#include "lib/json.h"
#include "host/object.h"

struct CTeamEquip;
struct CTreasure;
class Warrior;

namespace ItemCard {

/// Positions, for what a window writes differently: `card[ItemCard::Power]->text = …`. The part "HeroCard" is
/// an item card that has all of them; others end with Job.
enum Control {
  QualityBg,
  Icon,
  QualityBorder,
  Type,
  ExtraFlag,
  Name,
  Level,
  Count,
  Star,
  Job,
  Power,
  Dot,
  Lock,
  Add
};

/// Shows an item of any kind. With `owned` the count reads "3/5": what the player has, and what is asked for.
/// The effect plays on the card.
void SetData(Ref card, Id entry, std::int64_t count = 0, bool owned = false, int effect = 0);
/// Fills a grid or a list with cards, in the order of the items: as many as there are, or as the layout has
/// places. The third field of an item is an effect on its card.
void ShowItems(Ref cards, const Items& items);
/// The same for what a row of RewardTemplate holds, what matters most first.
void ShowReward(Ref cards, int reward);
/// A piece of equipment with its level, "+5", and an arrow when it is better than the worn one.
void SetEquip(Ref card, const CTeamEquip& piece);
/// A mech with its level, or how many there are of one that only feeds others.
void SetTreasure(Ref card, const CTreasure& mech);
/// A hero with his level and "+3" for his breaks. `card->grey` shows one that the player lacks.
void SetHero(Ref card, const Warrior& hero);
/// A place that is not open yet, and why. Only for the part "HeroCard".
void SetLocked(Ref card, std::string reason);
/// A place that waits to be filled; on a plain item card an empty frame.
void SetEmpty(Ref card);
/// Shows a rune of the player.
void SetRuneData(Ref card, Id rune, std::optional<std::int64_t> count = {});

}  // namespace ItemCard
