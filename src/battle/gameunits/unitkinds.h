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

/// A model in a window. It plays its clips, and of the effects that they bring it shows one at a time.
class WindowUnit : public BaseUnit {
 public:
  using BaseUnit::BaseUnit;
  void OnCreateHud() override;
  void OnDestroy() override { DestroyEffect(); }
  void CreateEffectEvt(std::string effectAndBone) override;
  /// Makes room for the next one. One that is still on its way comes.
  void DestroyEffect();

 private:
  bool isComing = false;
  Ref effect;
};
