// One hero: the player's own, somebody else's, or a card that a window shows.
#pragma once

#include <algorithm>
#include <map>
#include <memory>
#include <optional>

#include "data/property.h"
#include "lib/json.h"

struct WarriorCardTemplate;

/// What the server says of a hero.
struct WarriorInfo {
  Id entry = 0;  ///< his id; its first five digits are his card
  int level = 1;
  int stars = 0;  ///< breaks
  int destiny = 0;
  std::optional<int> lock;  ///< 0: he may be spent
  int hppercent = 0;

  std::optional<std::map<int, Id>> rune;  ///< the runes that he wears, by their place from 1
  Id cimelia = 0;                         ///< the mech that he wears, 0 for none

  // His god weapon.
  PropertyPairs deifyBaseAttr;                  ///< empty until it is activated
  int deifyEnhanceLevel = 0;
  std::optional<std::map<int, int>> deifyMark;  ///< above 0: activated; by its place from 1
};

/// The heroes of a team by their ids, battle slot 1 first; 0 is an empty slot.
using TeamLayout = std::vector<Id>;
inline bool IsInTeam(const TeamLayout& team, Id hero) {
  return hero > 0 && std::ranges::find(team, hero) != team.end();
}

class Warrior {
 public:
  explicit Warrior(WarriorInfo info) : data(std::move(info)) {}

  WarriorInfo data;

  Id GetID() const { return data.entry; }
  int GetTypeID() const;       ///< his card
  int GetWarriorType() const;  ///< his character, whatever the card's quality
  int GetLevel() const { return data.level; }
  int GetQuality() const;
  const std::string& GetName() const;

  bool IsLock() const { return data.lock != 0; }
  bool IsInFirstTeam() const;
  /// In the main team, the arena team or the reinforcements.
  bool IsOnFightTeam() const;
  bool IsInSecretArea() const;
  /// He can be spent on another hero: no lock and no team needs him.
  bool IsFree() const { return !IsLock() && !IsOnFightTeam() && !IsInSecretArea(); }

  // What the player can do for him now. Only heroes of the main team ask for it.

  bool CanWarriorUpLevel() const;  ///< by two levels at least
  bool IsCanBreak() const;
  bool IsCanDestiny() const;
  bool IsCanQuality() const;  ///< he becomes the next card of his character
  bool IsRuneToWear() const;    ///< a place is empty, and one of a type that he lacks is free
  bool IsMechPrompt() const;    ///< he gets his first mech, a better one, or makes more of his own
  bool IsWeaponPrompt() const;  ///< he activates or enhances his god weapon
  bool IsPrompt() const;        ///< any of these

  /// What the card, its level, its breaks and its destiny give.
  Property GetAllBaseProperty() const;
  /// The same with what he gets from the main team, if he is in it.
  Property GetMercenaryProperty() const;

  double GetBattle() const { return GetMercenaryProperty().GetPower(); }
  /// The fight power as it was last computed: for lists, sums and sorting.
  double GetBattleTemp() const;
  /// The same with what the main character's equipment adds to every hero.
  double GetBattleWithHeroTemp() const;
  /// Computes it anew: his record or his team has changed.
  void Rebuild() { tempBattleValue = GetBattle(); }

 private:
  const WarriorCardTemplate& Card() const;  ///< an empty one for a hero whose card is unknown
  /// The feature is open, he is in the main team, and the player has what it costs.
  bool CanRaise(int openLevel, std::int64_t gold, const Items& items) const;
  mutable std::optional<double> tempBattleValue;
};

/// Windows may keep a hero: he stays what he was when the player no longer owns him.
using WarriorPtr = std::shared_ptr<Warrior>;
using Warriors = std::vector<WarriorPtr>;
