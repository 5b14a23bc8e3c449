#include "battle/gameunits/unitkinds.h"

#include "data/template/creaturetemplate.h"
#include "data/template/effecttemplate.h"
#include "data/template/wingtemplate.h"
#include "data/warriortables.h"
#include "host/scripthelp.h"
#include "host/unit.h"

namespace {

constexpr const char *kWeapon = "weapon01", *kSecondWeapon = "weapon02", *kWings = "back_parts";

}  // namespace

// Heroes.

const WarriorCardTemplate* WarriorUnit::Card() const {
  return Find<WarriorCardTemplate>(serverInfo.warriorEntry);
}

void WarriorUnit::Start() {
  const WarriorCardTemplate* card = Card();
  if (card && !serverInfo.isHideWeapon) {
    Arm(kWeapon, card->weapon);
    Arm(kSecondWeapon, card->weapon2);
    UpdateWeaponAppearance();
  }
  if (const auto* wing = FindBy<&WingTemplate::Wingid>(serverInfo.wingId); wing && !serverInfo.isHideWing)
    Wear(kWings, "wing", wing->avatarPath);
  if (!card || serverInfo.isHideEffect) return;
  int number = 0;
  for (const auto& [bone, id] : card->effects) {
    ++number;
    if (const auto* effect = Find<EffectTemplate>(id))
      Wear(bone, "Effect_" + std::to_string(number), effect->assetPath);
  }
}

/// The weapon of a dress takes the place of both.
void WarriorUnit::Arm(std::string_view bone, int look) {
  Id weapon = Template::GetWeaponAvatar(look);
  if (weapon && serverInfo.dressWeapon) weapon = serverInfo.dressWeapon;
  if (weapon) ScriptHelp::LoadOnto(avatar, bone, weapon);
}

void WarriorUnit::Wear(std::string_view bone, const std::string& name, const std::string& path) {
  if (path.empty()) return;
  ScriptHelp::Load(path, ScriptHelp::AssetLoadPriority::Middle,
                   [=, model = avatar, bone = std::string(bone)](Ref asset) {
                     if (!asset || !model) return;
                     Ref at = FindChild(model, bone);
                     if (!at) at = model;
                     Destroy(FindChild(at, name));
                     Instantiate(asset, at)->name = name;
                   });
}

void WarriorUnit::UpdateWeaponAppearance() {
  const WarriorCardTemplate* card = Card();
  if (!card || !card->godEffects || !serverInfo.deifyEnhanceLevel) return;
  const std::string effect = Template::GetGodWeaponEffect(card->entry, *serverInfo.deifyEnhanceLevel);
  Wear(kWeapon, "weaponEffect01", effect);
  if (card->godEffects == 2) Wear(kSecondWeapon, "weaponEffect02", effect);
}

// Monsters.

const CreatureTemplate* CreatureUnit::Kind() const { return Find<CreatureTemplate>(serverInfo.cretureEntry); }

void CreatureUnit::Start() {
  const CreatureTemplate* kind = Kind();
  if (!kind) return;
  if (kind->avatarSize > 0) avatarNode->scale = glm::vec3(float(kind->avatarSize));
  if (kind->hpShowType == 0 || isBossHud) serverInfo.alwaysHide = true;
  if (kind->leftWeaponAvatarEntry > 0) ScriptHelp::LoadOnto(avatar, kWeapon, kind->leftWeaponAvatarEntry);
  if (kind->rightWeaponAvatarEntry > 0)
    ScriptHelp::LoadOnto(avatar, kSecondWeapon, kind->rightWeaponAvatarEntry);
}

void CreatureUnit::OnCreateHud() {
  if (const CreatureTemplate* kind = Kind()) nativeInfo().SetHudTargetHeight(float(kind->height));
  BaseUnit::OnCreateHud();
}

double CreatureUnit::GetUnitColliderSize() const {
  const CreatureTemplate* kind = Kind();
  return kind && kind->creatureCollide > 0 ? kind->creatureCollide : 1;
}

// Bearers of shields.

void ShieldUnit::GetDamage(const HitEntry& hit, bool) {
  const std::int64_t damage = -hit.hpChange.value_or(0);
  if (damage < 0) return logwarning("ShieldUnit damage < 0 : " + std::to_string(damage));
  if (ShiledHP > 0 && (ShiledHP -= damage) <= 0) ClearAllBuff();
  SimulatedDamage(hit);
  AbsordDamage(damage, false);
}

void ShieldUnit::SimulatedDamage(const HitEntry& hit) {
  if (hit.hurtEffectID) PlayHurtEffect(hit.hurtEffectID);
}

void ShieldUnit::AttachBuff(const BuffGiven& given) {
  if (given.buff) CreateBuff({given.buff, given.rounds, given.source, given.roundIndex});
}

bool ShieldUnit::OnRoundEndCheckBuff(double roundIndex) {
  bool anyOver = false;
  return EndBuffs([&](Buff& buff) {
    if (anyOver || buff.roundIndex == roundIndex) return false;
    return anyOver = --buff.rounds <= 0;
  });
}
