// Health, rage and shield of a unit, and what a hit does to them.
#include <algorithm>

#include "battle/gameunits/baseunit.h"
#include "data/template/localizationtemplate.h"
#include "host/scene.h"
#include "host/unit.h"
#include "ui/battle/panelbattle.h"
#include "ui/guide/panelguide.h"

namespace {

constexpr int kFullRage = 8;

/// The look of a number, by the side that suffers.
FloatingTextStyles::Type InjuryStyle(int slot, bool isCrit) {
  using namespace FloatingTextStyles;
  if (slot >= 1 && slot <= 6) return isCrit ? FriendCritInjury : FriendInjury;
  return isCrit ? EnemyCritInjury : EnemyInjury;
}

std::string Less(std::int64_t damage) { return "-" + std::to_string(damage); }

}  // namespace

void BaseUnit::SetHp(std::int64_t hp) {
  if (serverInfo.hpInfinite) return;
  serverInfo.hp = std::clamp<std::int64_t>(hp, 0, std::max<std::int64_t>(serverInfo.maxHp, 0));
  if (hp <= 0) OnDead();
  if (!isNotBattleUnit) g_BattlePanel.OnUpdateHpInfo();
  if (!isBossHud) hudPanel.UpdateInfo(*this);
}

void BaseUnit::OnDead() {
  if (!serverInfo.isNotDeadPlayAni) PlayAnimation("Dead");
  serverInfo.hp = 0;
  if (serverInfo.isCreature && !IsOwnSlot(Slot())) g_PanelGuide.OnTrigger(GuideRepStep::MONSTERDEAD);
  if (serverInfo.isUnDestroyOnDead) return;
  // Who has stopped acting goes as well.
  ScriptHelp::StartCoroutine(avatarNode, {BattleConstant::DeadW8Destroy, [root = obj] { Destroy(root); }});
}

/// How it takes a hit while it lives.
void BaseUnit::React(HitType::Type type, bool hurts) {
  if (serverInfo.hp <= 0 || IsInDodge() || IsInBlock()) return;
  if (type == HitType::Dodge) PlayAnimation("Dodge", true);
  else if (type == HitType::Block) PlayAnimation("Block", true);
  else if (hurts) PlayRepeatAnimation("Hurt");
}

/// The number that rises, with a word for what was more or less than a hit.
void BaseUnit::ShowDamage(HitType::Type type, std::int64_t damage, bool repeated) {
  using GameLocalization::GetValue;
  if (type == HitType::Dodge) return AddFloatingText(GetValue("ui_dodge"), FloatingTextStyles::Miss);
  if (damage <= 0) return;
  if (type == HitType::Block)
    return AddFloatingText(GetValue("ui_block") + "  " + Less(damage), FloatingTextStyles::Block);
  auto style = InjuryStyle(Slot(), type == HitType::Crit);
  if (type == HitType::Crit) return AddFloatingText(GetValue("ui_crit") + "  " + Less(damage), style);
  if (!repeated) return AddFloatingText(Less(damage), style);
  Later(Slot() <= 6 ? 0.2 : 0.1, [=, this] { AddFloatingText(Less(damage), style); });
}

void BaseUnit::GetDamage(const HitEntry& hit, bool repeated) {
  std::int64_t damage = -hit.hpChange.value_or(0);
  if (serverInfo.hpFixed && !hit.ignoreHpFixed) {
    if (--*serverInfo.hpFixed <= 0) OnDead();
  } else {
    SetHp(serverInfo.hp - damage);
  }

  ShowDamage(hit.hitType, damage, repeated);
  if (hit.hurtEffectID) PlayHurtEffect(hit.hurtEffectID);
  React(hit.hitType, damage > 0 && !hit.noAction);
  if (damage > 0 && !isNotBattleUnit) g_BattlePanel.OnDamage(*this, damage);
  TriggerBuff(hit, true);
  RemoveBuffWhenHurt();
}

void BaseUnit::SimulatedDamage(const HitEntry& hit) {
  if (hit.hurtEffectID) PlayHurtEffect(hit.hurtEffectID);
  React(hit.hitType, true);
}

void BaseUnit::GetReboundDamage(std::int64_t amount) {
  std::int64_t damage = std::abs(amount);
  if (damage > 0) AddFloatingText(Less(damage), InjuryStyle(Slot(), false));
  SetHp(serverInfo.hp - damage);
}

void BaseUnit::Heal(std::int64_t amount) {
  SetHp(serverInfo.hp + amount);
  AddFloatingText("+" + std::to_string(amount), FloatingTextStyles::Heal);
}

void BaseUnit::OnHpChange(std::int64_t change, bool noAction) {
  if (change >= 0) return Heal(change);
  HitEntry hit;
  hit.hpChange = change;
  hit.noAction = noAction;
  GetDamage(hit);
}

void BaseUnit::AbsordDamage(std::int64_t amount, bool fromShield) {
  if (amount > 0)
    AddFloatingText(GameLocalization::GetValue("FloatText_Absorb") + std::to_string(amount),
                    FloatingTextStyles::Absorb);
  if (fromShield && ShiledHP) ShiledHP -= amount;
}

void BaseUnit::ChangeAngry(std::int64_t change) {
  if (!serverInfo.angry) return;
  serverInfo.angry = int(std::clamp<std::int64_t>(
      *serverInfo.angry + std::clamp<std::int64_t>(change, -kFullRage, kFullRage), 0, kFullRage));
  if (isBossHud) g_BattlePanel.OnUpdateHpInfo();
  else hudPanel.UpdateInfo(*this);
}

void BaseUnit::AllState() {
  serverInfo.hp = serverInfo.maxHp;
  serverInfo.angry = kFullRage;
  hudPanel.UpdateInfo(*this);
}

/// A value of his rises or falls: only a text tells.
void BaseUnit::ShowChange(std::optional<std::int64_t> change, std::string_view text,
                          FloatingTextStyles::Type rising) {
  if (!change || *change == 0) return;
  bool rises = *change > 0;  // the falling style follows the rising one
  AddFloatingText(GameLocalization::GetValue("FloatText_" + std::string(text) + (rises ? "_Inc" : "_Dec")),
                  FloatingTextStyles::Type(rising + (rises ? 0 : 1)));
}

void BaseUnit::TriggerBuff(const HitEntry& hit, bool isHit) {
  using namespace FloatingTextStyles;
  if (hit.Gas) ChangeAngry(*hit.Gas);
  if (hit.hpChange && !isHit) OnHpChange(*hit.hpChange, hit.NoAction);
  ShowChange(hit.Speed, "Speed", SpeedInc);
  ShowChange(hit.Defence, "Armor", ArmorInc);
  ShowChange(hit.physicAttack, "Physic_Dmg", DmgInc);
  if (hit.ReboundHP) StageManager.Cur().ActorReboundHP(*hit.ReboundHP);
  ShowChange(hit.FinalDamage, "DmgPower", DmgPowerInc);
  ShowChange(hit.FinalDamageReduce, "DmgReduction", DmgReductionInc);
  bool dodged = isHit && hit.hitType == HitType::Dodge;
  if (hit.ShiledHP && !dodged) {
    if (*hit.ShiledHP > 0) ShiledHP = *hit.ShiledHP;
    else AbsordDamage(-*hit.ShiledHP, true);
  }
  for (const Dispelled& buff : hit.Disperse) RemoveBuffWhenDisperse(buff.buffId, buff.round);
}

void BaseUnit::DoBuffTrigger(const TriggerEntry& trigger) {
  if (trigger.HP) OnHpChange(*trigger.HP, trigger.NoAction);
  if (trigger.Gas) ChangeAngry(*trigger.Gas);
  for (const Dispelled& buff : trigger.Disperse) RemoveBuffWhenDisperse(buff.buffId, buff.round);
}

void BaseUnit::PlayHurtEffect(int effect, std::string_view bone) {
  if (bone.empty()) return CreateEffect(effect, "eff_hurt");
  CreateEffect(effect, bone, [this, root = obj](Ref playing) {
    if (root && GetUnitColliderSize() > 1)
      Scene::SetWorldPosition(
          playing, WorldPosition(playing) + Scene::Forward(root) * float(GetUnitColliderSize() / 2));
  });
}
