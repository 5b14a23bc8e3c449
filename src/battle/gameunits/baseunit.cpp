#include "battle/gameunits/baseunit.h"

#include <algorithm>

#include "host/scripthelp.h"

void BaseUnit::InitPosAndRot(const Spot& spot) {
  initSpot = spot;
  SetPosAndRot(spot);
}

void BaseUnit::SetPosAndRot(const Spot& spot) {
  obj->position = spot.position;
  obj->rotation = spot.rotation;
}

void BaseUnit::HideUnit() {
  HideHudPanel();
  obj->position = {initSpot.position.x, 0, initSpot.position.z};
}

void BaseUnit::ShowUnit() {
  ShowHudPanel();
  obj->position = initSpot.position;
}

void BaseUnit::RunToPos(glm::vec3 position, double seconds) {
  obj->animation = "Run";
  obj->Move({Tween::Position, obj->position, position, seconds});
  ScriptHelp::StartCoroutine(obj, {seconds, [this] { obj->animation = "Idle"; }});
}

void BaseUnit::Appear() {
  obj->animation = "Appear";
  ScriptHelp::StartCoroutine(obj, {1.0, [this] {
                                     obj->animation = "Idle";
                                     StageManager.Cur().AppearDone();
                                   }});
}

void BaseUnit::CastSpell(int skill) {
  curSkillTpl = Find<BattlePerformanceTemplate>(skill);
  if (!curSkillTpl) return logerror("can not find template which skillEntry is " + std::to_string(skill));
  isSpellProcessing = true;
  obj->animation = curSkillTpl->SpellName;
  bool immediate = curSkillTpl->HurtType == HurtType::Immediately;
  int hits = !immediate ? 1 : std::max(curSkillTpl->IsSumNumber, 0);
  if (!hits) hits = StageManager.Cur().GetHitCount();
  Steps steps{0.1};
  for (int i = 0; i < hits; ++i) {
    steps.push_back(0.2);
    steps.push_back([this] { StageManager.Cur().HitTarget(*this); });
  }
  steps.push_back(0.3);
  steps.push_back([this, immediate] {
    isSpellProcessing = false;
    obj->animation = "Idle";
    if (immediate) StageManager.Cur().OnSpellFinish(*this);
  });
  ScriptHelp::StartCoroutine(obj, steps);
}

bool BaseUnit::IsInDodge() const { return obj && obj->animation == "Dodge"; }

void BaseUnit::StopActing() {
  ScriptHelp::StopAllCoroutines(obj);
  isSpellProcessing = false;
}

void BaseUnit::ShotMissle(Unit, Victims victims, Hits hits, OnHit onHit) {
  for (std::size_t i = 0; !victims.empty() && i < victims[0].size(); ++i)
    if (victims[0][i]) victims[0][i]->GetDamage(hits[0][i]);
  onHit(1);
  StageManager.Cur().OnSpellFinish(*this);
}
void BaseUnit::ShotMissleSingle(Victims victims, Hits hits, OnHit onHit) { ShotMissle({}, victims, hits, onHit); }
void BaseUnit::ShotChainMissle(Unit, Victims victims, Hits hits, OnHit onHit) { ShotMissle({}, victims, hits, onHit); }
void BaseUnit::CreateGroundEffect(Victims victims, Hits hits, int, double, OnHit onHit) {
  ShotMissle({}, victims, hits, onHit);
}
void BaseUnit::ShotMissleWithoutDamage(Unit, bool reportFinish) {
  if (reportFinish) StageManager.Cur().OnSpellFinish(*this);
}
void BaseUnit::CreateGroundEffectWithoutDamage(double, bool reportFinish) {
  if (reportFinish) StageManager.Cur().OnSpellFinish(*this);
}

void BaseUnit::SetHp(std::int64_t hp) {
  if (serverInfo.hpInfinite) return;
  serverInfo.hp = std::clamp<std::int64_t>(hp, 0, std::max<std::int64_t>(serverInfo.maxHp, 0));
  if (hp <= 0) OnDead();
}

void BaseUnit::OnDead() {
  obj->animation = "Dead";
  serverInfo.hp = 0;
  ScriptHelp::StartCoroutine(obj, {BattleConstant::DeadW8Destroy, [this] { Destroy(obj); }});
}

void BaseUnit::GetDamage(const HitEntry& hit, bool) {
  std::int64_t damage = -hit.hpChange.value_or(0);
  SetHp(serverInfo.hp - damage);
  if (damage > 0)
    AddFloatingText("-" + std::to_string(damage),
                    IsOwnSlot(Slot()) ? FloatingTextStyles::FriendInjury : FloatingTextStyles::EnemyInjury);
}
void BaseUnit::SimulatedDamage(const HitEntry&) {}
void BaseUnit::GetReboundDamage(std::int64_t amount) { SetHp(serverInfo.hp - std::abs(amount)); }
void BaseUnit::ChangeAngry(std::int64_t change) {
  if (serverInfo.angry) serverInfo.angry = int(std::clamp<std::int64_t>(*serverInfo.angry + change, 0, 8));
}
void BaseUnit::TriggerBuff(const HitEntry& hit) {
  if (hit.hpChange) SetHp(serverInfo.hp + *hit.hpChange);
}
void BaseUnit::DoBuffTrigger(const TriggerEntry& trigger) {
  if (trigger.HP) SetHp(serverInfo.hp + *trigger.HP);
  if (trigger.Gas) ChangeAngry(*trigger.Gas);
}

void BaseUnit::AttachBuff(const BuffGiven&) {}
bool BaseUnit::CheckHasSameBuff(int, int) const { return false; }
bool BaseUnit::OnRoundEndCheckBuff(double) { return false; }
void BaseUnit::ClearAllBuff() {}

void BaseUnit::HideHudPanel() {}
void BaseUnit::ShowHudPanel() {}
void BaseUnit::AcquireHightLight() {}
void BaseUnit::ClearPPEffect() {}
void BaseUnit::AddFloatingText(std::string_view text, FloatingTextStyles::Type style) {
  Scene::AddFloatingText(obj, text, style);
}
