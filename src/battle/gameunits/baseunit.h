// Everybody who stands on a stage: heroes, monsters, the main characters, and the invisible bearers of
// shields.
//
// A unit lives as long as its scene object; who keeps it longer finds `obj` gone, and what it is told then
// does nothing. What it is about to do belongs to `obj` and ends with it. Its code lies in parts:
//
//   baseunit.cpp      its place, what it plays, its effects
//   unithealth.cpp    health, rage, shield, and what hits do to it
//   unitactions.cpp   skills: the way there and back, and when they hit
//   unitmissiles.cpp  what it throws
//   unitground.cpp    what it lets burn on the ground
//   unitbuffs.cpp     its buffs
//   unitkinds.cpp     what heroes, monsters and bearers of shields do differently
#pragma once

#include <functional>
#include <memory>
#include <optional>

#include "battle/fightrecord.h"
#include "battle/gameunits/buff.h"
#include "battle/gameunits/unithudpanel.h"
#include "battle/stagemanager.h"
#include "data/template/battleperformancetemplate.h"
#include "host/calls.h"
#include "host/object.h"
#include "host/scripthelp.h"

struct ScriptUnit;

using Unit = std::shared_ptr<BaseUnit>;
/// By the skill's hits, whom each hits, in the order of its entries.
using Victims = std::vector<std::vector<Unit>>;

class BaseUnit : public std::enable_shared_from_this<BaseUnit> {
 public:
  explicit BaseUnit(UnitInfo info) : serverInfo(std::move(info)) {}
  virtual ~BaseUnit() = default;

  UnitInfo serverInfo;
  Ref obj;                                                 ///< its root in the scene
  Ref avatar;                                              ///< its model
  Ref avatarNode;                                          ///< what holds the model
  int instanceId = 0;                                      ///< by which the host knows it
  const BattlePerformanceTemplate* curSkillTpl = nullptr;  ///< what it casts, until the stage goes on
  bool isBossHud = false;                                  ///< the battle window shows its bars and buffs
  bool isNotBattleUnit = false;                            ///< its wounds count in no total
  std::weak_ptr<BaseUnit> shieldBuffOwner;  ///< the bearer of a shield that counts by its turns
  UnitHudPanel hudPanel;

  // Who it is.
  int Slot() const { return serverInfo.allIndex; }
  bool IsMainHero() const { return serverInfo.isMainHero; }
  bool IsAssisUnit() const { return serverInfo.isAssist; }
  virtual double GetUnitColliderSize() const { return 1; }

  // The host tells it of its life, and what its clips say.
  virtual void Start() {}      ///< before anything shows over its head
  virtual void OnCreateHud();  ///< what shows there is made
  virtual void OnDestroy();    ///< its scene object is gone
  void HitTarget();
  void CastEnd();
  void AppearEnd();
  virtual void CreateEffectEvt(std::string effectAndBone);
  void MoveStart(std::string distanceAndTime);  ///< a step back
  void MoveBack(std::string time);              ///< to where it belongs
  void BackgroundChange(std::string seconds);
  void PlaySound(std::string sound);
  void VibrateCamera(std::string strength);
  void VibrateCameraOnHitTarget(std::string strength);
  void PlayWeaponAnimation(std::string state);
  void PlayWingAnimation(std::string state);
  void FinishSpell() {}
  void BeginCombinationSpell() {}
  void EndCombinationSpell() {}
  void GetHurt() {}
  CALLS(BaseUnit, HitTarget, CastEnd, AppearEnd, CreateEffectEvt, MoveStart, MoveBack, BackgroundChange,
        PlaySound, VibrateCamera, VibrateCameraOnHitTarget, PlayWeaponAnimation, PlayWingAnimation,
        FinishSpell, BeginCombinationSpell, EndCombinationSpell, GetHurt)

  // Its place.
  void InitPosAndRot(const Spot& spot);  ///< where it belongs from now on
  void SetPosAndRot(const Spot& spot);
  void HideUnit();
  void ShowUnit();
  void FaceTo(glm::vec3 position);
  void RunToPos(glm::vec3 position, double seconds);
  void FlyToPos(std::string_view state, glm::vec3 position, double seconds);
  /// Plays its entrance, and tells the stage at its end.
  void Appear();
  /// The first of them who lives and stands no further off along x.
  Unit FindEnemyInRange(const std::vector<Unit>& units, double range) const;

  // What it plays.
  /// A reaction shows even while a buff holds it in a pose.
  void PlayAnimation(std::string_view state, bool isReaction = false);
  void PlayRepeatAnimation(std::string_view state);  ///< from its beginning, also when it plays already
  bool IsInDodge() const;
  bool IsInBlock() const;
  /// An effect on it, at that bone if it has it.
  void CreateEffect(int effect, std::string_view bone = {}, std::function<void(Ref)> made = {});
  /// The same as tables write it: "10120001;Bip01", or the number alone.
  void CreateEffectParams(std::string_view effectAndBone, std::function<void(Ref)> made = {});
  void AddFloatingText(std::string_view text, FloatingTextStyles::Type style);
  void HideHudPanel() { hudPanel.Show(false); }
  void ShowHudPanel() { hudPanel.Show(true); }
  void AcquireHightLight();
  void ClearPPEffect();

  // Skills.
  void CastSpell(int skill);
  bool IsSpellPross() const { return isSpellProcessing; }
  /// Ends all that it is about to do, so that no blow on its way lands any more.
  void StopActing();

  // Skills that don't hit by themselves. Each tells the stage when all is over, also when there was nothing
  // to send; `onHit` runs after the damage, with the number of the hit.
  using OnHit = std::function<void(int hit)>;
  void ShotMissle(Unit mainTarget, Victims victims, Hits hits, OnHit onHit);       ///< one for all
  void ShotMissleSingle(Victims victims, Hits hits, OnHit onHit);                  ///< one for each
  void ShotChainMissle(Unit mainTarget, Victims victims, Hits hits, OnHit onHit);  ///< from one to the next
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
  void Heal(std::int64_t amount);
  void OnHpChange(std::int64_t change, bool noAction);
  void AbsordDamage(std::int64_t amount, bool fromShield);  ///< what a shield took
  void ChangeAngry(std::int64_t change);
  void AllState();  ///< full of health and rage
  /// What else comes with a hit or a buff. `isHit`: its health has changed with the hit already.
  void TriggerBuff(const HitEntry& hit, bool isHit = false);
  void DoBuffTrigger(const TriggerEntry& trigger);
  void PlayHurtEffect(int effect, std::string_view bone = {});

  // Buffs.
  const Buffs& GetBuffs() const { return buffs; }
  virtual void AttachBuff(const BuffGiven& given);
  bool CheckHasSameBuff(int buff, int overlayType) const;
  /// Its turn has ended: its buffs have a round less. True when one ran out.
  virtual bool OnRoundEndCheckBuff(double roundIndex);
  void RemoveBuffWhenHurt();
  void RemoveBuffWhenDisperse(int buff, int rounds);
  void ClearAllBuff();
  void DoBuffAnimation(std::string_view state);  ///< their models do as it does

 protected:
  ScriptUnit& nativeInfo() const;  ///< the host's part
  void MoveTo(glm::vec3 position, double seconds);
  void Later(double seconds, std::function<void()> action);      ///< unless it is gone by then
  void PlayOn(std::string_view bone, const std::string& state);  ///< what hangs there does something
  void MakeOwn(Ref effect);                                      ///< goes with it, and looks like it

  // Casting.
  std::function<bool()> StillActing() const;
  void OnSpellStart();
  void PlayHitAndBack(glm::vec3 destination);
  struct Missile;
  std::optional<Missile> MissileOf() const;
  glm::vec3 LaunchPoint(const Missile& missile) const;
  glm::vec3 AimPoint() const;
  void LoadMissile(const Missile& missile, glm::vec3 aim, std::function<void(Ref)> whenThere);
  void Throw(const Missile& missile, const Unit& target, Steps steps);
  void CreateGroundEffectMulDelay(const Victims& victims, const Hits& hits, int hurtEffect, OnHit onHit);
  void CreateGroundEffectInterVal(Ref asset, const BattlePerformanceTemplate& skill,
                                  std::vector<HitEntry> infos, std::function<void()> done);
  /// Strikes everybody of a hit; `real`, or just for show. Then it sounds.
  static void Strike(const Victims& victims, const Hits& hits, std::size_t hit, bool real,
                     int hurtEffect = 0);

  std::shared_ptr<Buff> FindSameBuff(int buff, int overlayType) const;
  void CreateBuff(const BuffGiven& given);
  void ShowLasting(std::shared_ptr<Buff> buff);
  void EndBuff(Buff& buff);
  bool EndBuffs(const std::function<bool(Buff&)>& ends);
  void OnBuffsChanged();

  void ShowDamage(HitType::Type type, std::int64_t damage, bool repeated);
  void React(HitType::Type type, bool hurts);
  void ShowChange(std::optional<std::int64_t> change, std::string_view text, FloatingTextStyles::Type rising);

  Spot initSpot;
  bool isSpellProcessing = false;
  int timesStopped = 0;
  std::string lastStateName;
  Buffs buffs;
  std::string buffAction;  ///< the pose in which a buff holds it
  std::int64_t ShiledHP = 0;
  bool isInHighLight = false;
  std::vector<Ref> ownEffects;
};
