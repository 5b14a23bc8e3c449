#include "battle/gameunits/unitkinds.h"

#include "battle/gameunits/effectcreator.h"
#include "data/template/creaturetemplate.h"
#include "data/template/wingtemplate.h"
#include "data/warriortables.h"
#include "host/scripthelp.h"
#include "host/unit.h"
#include "logic/outfit.h"

// Heroes.

const WarriorCardTemplate* WarriorUnit::Card() const {
  return Find<WarriorCardTemplate>(serverInfo.warriorEntry);
}

void WarriorUnit::Start() {
  const WarriorCardTemplate* card = Card();
  Outfit outfit{.isUnarmed = serverInfo.isHideWeapon};
  if (card && !serverInfo.isHideWeapon) {
    outfit.weapon = Weapon(card->weapon);
    outfit.secondWeapon = Weapon(card->weapon2);
    UpdateWeaponAppearance();
  }
  const auto* wing = FindBy<&WingTemplate::Wingid>(serverInfo.wingId);
  if (wing && !serverInfo.isHideWing) outfit.wings = wing->avatarPath;
  if (card && !serverInfo.isHideEffect) outfit.effects = card->effects;
  outfit.PutOn(avatar);
}

Id WarriorUnit::Weapon(int look) const {
  const Id weapon = Template::GetWeaponAvatar(look);
  return weapon && serverInfo.dressWeapon ? serverInfo.dressWeapon : weapon;
}

void WarriorUnit::UpdateWeaponAppearance() {
  const WarriorCardTemplate* card = Card();
  if (!card || !card->godEffects || !serverInfo.deifyEnhanceLevel) return;
  Outfit{.weaponEffect = Template::GetGodWeaponEffect(card->entry, *serverInfo.deifyEnhanceLevel),
         .isEffectOnBoth = card->godEffects == 2}
      .PutOn(avatar);
}

// Monsters.

const CreatureTemplate* CreatureUnit::Kind() const { return Find<CreatureTemplate>(serverInfo.cretureEntry); }

void CreatureUnit::Start() {
  const CreatureTemplate* kind = Kind();
  if (!kind) return;
  if (kind->avatarSize > 0) avatarNode->scale = glm::vec3(float(kind->avatarSize));
  if ((kind->hpShowType == 0 && !serverInfo.isNPC) || isBossHud) serverInfo.alwaysHide = true;
  Outfit{.weapon = kind->leftWeaponAvatarEntry, .secondWeapon = kind->rightWeaponAvatarEntry}.PutOn(avatar);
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

// In windows.

void WindowUnit::OnCreateHud() { Destroy(nativeInfo().hudPanelObj); }

void WindowUnit::CreateEffectEvt(std::string effectAndBone) {
  if (isComing || effect) return;
  isComing = true;
  auto [id, bone] = IdAndBone(effectAndBone);
  UIEffectCreator::CreateUIEffectAt(id, obj, bone, [this, mine = weak_from_this()](Ref made) {
    if (mine.expired()) return Destroy(made);
    isComing = false;
    effect = made;
  });
}

void WindowUnit::DestroyEffect() { Destroy(effect); }
