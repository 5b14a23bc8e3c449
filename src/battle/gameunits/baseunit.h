// Everybody who stands on a stage: heroes, monsters, the main characters, and the invisible bearers of shields.
//
// A unit lives as long as its scene object; who keeps it longer finds `obj` gone, and what it is told then does nothing.
// What it is about to do belongs to `obj` and ends with it.
#pragma once

#include <functional>
#include <memory>
#include <optional>

#include "battle/fightrecord.h"
#include "battle/stagemanager.h"
#include "data/template/battleperformancetemplate.h"
#include "host/object.h"

using Unit = std::shared_ptr<BaseUnit>;
/// By the skill's hits, whom each hits, in the order of its entries. Who is not there is empty.
using Victims = std::vector<std::vector<Unit>>;

class BaseUnit : public std::enable_shared_from_this<BaseUnit> {
 public:
  explicit BaseUnit(UnitInfo info) : serverInfo(std::move(info)) {}
  virtual ~BaseUnit() = default;

  UnitInfo serverInfo;
  Ref obj;     ///< its root in the scene
  Ref avatar;  ///< its model
  const BattlePerformanceTemplate* curSkillTpl = nullptr;  ///< what it casts, until the stage goes on
  bool isBossHud = false;        ///< the battle window shows its bars and buffs
  bool isNotBattleUnit = false;  ///< its wounds count in no total
  std::weak_ptr<BaseUnit> shieldBuffOwner;  ///< the bearer of a shield that counts by its turns

  // Who it is.
  int Slot() const { return serverInfo.allIndex; }
  bool IsMainHero() const { return serverInfo.isMainHero; }
  bool IsAssisUnit() const { return serverInfo.isAssist; }
  virtual double GetUnitColliderSize() const { return 1; }

  // Its place.
  void InitPosAndRot(const Spot& spot);  ///< where it belongs from now on
  void SetPosAndRot(const Spot& spot);
  void HideUnit();
  void ShowUnit();
  void RunToPos(glm::vec3 position, double seconds);
  /// Plays its entrance, and tells the stage at its end.
  void Appear();

  // What it does.
  void CastSpell(int skill);
  bool IsSpellPross() const { return isSpellProcessing; }
  bool IsInDodge() const;
  /// Ends all that it is about to do, so that no blow on its way lands any more.
  void StopActing();

  // Skills that don't hit by themselves. Each tells the stage when all is over, also when there was nothing to send;
  // `onHit` runs after the damage, with the number of the hit.
  using OnHit = std::function<void(int hit)>;
  void ShotMissle(Unit mainTarget, Victims victims, Hits hits, OnHit onHit);        ///< one for all
  void ShotMissleSingle(Victims victims, Hits hits, OnHit onHit);                   ///< one for each
  void ShotChainMissle(Unit mainTarget, Victims victims, Hits hits, OnHit onHit);   ///< from one to the next
  void CreateGroundEffect(Victims victims, Hits hits, int hurtEffect, double targetSize, OnHit onHit);
  // The same for show. Only the second caster of a skill done together tells of its end.
  void ShotMissleWithoutDamage(Unit mainTarget, bool reportFinish);
  void CreateGroundEffectWithoutDamage(double targetSize, bool reportFinish);

  // Health, rage, shield.
  std::int64_t GetHp() const { return serverInfo.hp; }
  void SetHp(std::int64_t hp);
  virtual bool IsDead() const { return !obj || serverInfo.hp <= 0; }
  virtual void OnDead();
  /// A hit lands. `repeated`: the same hit has struck it before, so its number comes a moment later.
  virtual void GetDamage(const HitEntry& hit, bool repeated = false);
  virtual void SimulatedDamage(const HitEntry& hit);  ///< looks like a hit and changes nothing
  void GetReboundDamage(std::int64_t amount);
  void ChangeAngry(std::int64_t change);
  void TriggerBuff(const HitEntry& hit);  ///< what else comes with a buff
  void DoBuffTrigger(const TriggerEntry& trigger);

  // Buffs.
  struct BuffGiven {
    int buff = 0, rounds = 0;
    int source = 0;         ///< slot of who lays it
    double roundIndex = 0;  ///< the action in which it comes
    int overlayType = 0;
    bool isShield = false, isAttackRemove = false;
    int caster = 0;  ///< slot of who acts
  };
  virtual void AttachBuff(const BuffGiven& given);
  bool CheckHasSameBuff(int buff, int overlayType) const;
  /// Its turn has ended: its buffs have a round less. True when one ran out.
  virtual bool OnRoundEndCheckBuff(double roundIndex);
  void ClearAllBuff();

  // How it shows.
  void HideHudPanel();
  void ShowHudPanel();
  void AcquireHightLight();
  void ClearPPEffect();
  void AddFloatingText(std::string_view text, FloatingTextStyles::Type style);

 protected:
  Spot initSpot;
  bool isSpellProcessing = false;
};
