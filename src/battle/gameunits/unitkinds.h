// The kinds of units. What they share is in BaseUnit.
#pragma once

#include "battle/gameunits/baseunit.h"

struct CreatureTemplate;
struct WarriorCardTemplate;

/// A hero or a main character, with his weapons, wings and what else belongs to his figure.
class WarriorUnit : public BaseUnit {
 public:
  using BaseUnit::BaseUnit;
  void Start() override;
  /// What his god weapon adds to his weapons; again when its level has changed.
  void UpdateWeaponAppearance();

 private:
  /// The weapon of a dress takes the place of both.
  Id Weapon(int look) const;

  const WarriorCardTemplate* Card() const;
};

class CreatureUnit : public BaseUnit {
 public:
  using BaseUnit::BaseUnit;
  void Start() override;
  void OnCreateHud() override;
  double GetUnitColliderSize() const override;

 private:
  const CreatureTemplate* Kind() const;
};

/// A monster that stays where it is when it falls.
class UnDestroyCreatureUnit : public CreatureUnit {
 public:
  using CreatureUnit::CreatureUnit;
  void OnDead() override {}
};

/// The invisible bearer of the shield that covers a side. Nothing but the shield can be spent, and its buffs
/// show only by their effects.
class ShieldUnit : public BaseUnit {
 public:
  using BaseUnit::BaseUnit;
  void GetDamage(const HitEntry& hit, bool repeated = false) override;
  void SimulatedDamage(const HitEntry& hit) override;
  void AttachBuff(const BuffGiven& given) override;
  /// At most one ends in a turn.
  bool OnRoundEndCheckBuff(double roundIndex) override;
  bool IsDead() const override { return !obj; }
};
