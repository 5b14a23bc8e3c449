#include "ui/models.h"

#include "data/template/avatartemplate.h"
#include "data/template/effecttemplate.h"
#include "data/template/fashiontemplate.h"
#include "data/template/playertemplate.h"
#include "data/template/sceneboxavatartemplate.h"
#include "data/uihelper.h"
#include "data/warriortables.h"
#include "host/panels.h"
#include "host/scripthelp.h"
#include "logic/hero.h"
#include "logic/wingmgr.h"

namespace {

constexpr const char *kWeapon = "weapon01", *kSecondWeapon = "weapon02", *kWings = "back_parts";

/// A scale that a row leaves out is the model's own.
glm::vec3 ScaleOf(glm::vec3 scale) { return scale.z ? scale : glm::vec3(1); }

void PutInPlace(Ref model, glm::vec3 position, glm::vec3 rotation, glm::vec3 scale) {
  model->position = position;
  model->rotation = glm::quat(glm::radians(rotation));
  model->scale = ScaleOf(scale);
}

void PutInPlace(Ref model, Id avatar) {
  if (auto* row = Find<AvatarTemplate>(avatar))
    PutInPlace(model, row->guiAvatarPosition, row->guiAvatarRotate, glm::vec3(row->guiAvatarScale));
}

Ref WindowOf(Ref control) {
  while (control->parent) control = control->parent;
  return control;
}

void Show(Ref box, Id avatar, WhenShown dress, WhenShown whenShown) {
  ScriptHelp::ShowAvatar(box, avatar, [=](Ref model) {
    dress(model);
    if (whenShown) whenShown(model);
  }, WindowOf(box));
}

void AddWeapon(Ref model, const char* bone, Id avatar) {
  if (avatar > 0) ScriptHelp::LoadOnto(model, bone, avatar);
}

/// Wings and effects are known by their path.
void AddPart(Ref model, std::string bone, const std::string& path) {
  if (path.empty()) return;
  ScriptHelp::Load(path, ScriptHelp::AssetLoadPriority::Middle, [=](Ref part) {
    if (!model || !part) return;
    Ref at = FindChild(model, bone);
    Attach(Instantiate(part), at ? at : model);
  });
}

}  // namespace

PlayerLook PlayerLook::Mine() {
  return {g_Hero.profession, g_Hero.dressId, CWingMgr::IsWingOpen() ? g_WingMgr.m_wingID : 0};
}

void ShowModel(Ref box, const Warrior& hero, bool withWeaponEffect, WhenShown whenShown) {
  auto* card = Find<WarriorCardTemplate>(hero.GetTypeID());
  auto* avatar = hero.GetAvatarTemplate();
  const Id weapon = hero.WeaponAvatarEntry(), second = hero.WeaponAvatarEntry2();
  const std::string weaponEffect = withWeaponEffect ? hero.WeaponEffect() : "";
  const bool isOnBoth = hero.IsEffectOnBothWeapons();
  Show(box, avatar ? avatar->entry : 0, [=](Ref model) {
    PutInPlace(model, avatar->entry);
    AddWeapon(model, kWeapon, weapon);
    AddWeapon(model, kSecondWeapon, second);
    if (weapon) AddPart(model, kWeapon, weaponEffect);
    if (weapon && second && isOnBoth) AddPart(model, kSecondWeapon, weaponEffect);
    for (const auto& [bone, id] : card->effects)
      if (auto* effect = Find<EffectTemplate>(id)) AddPart(model, bone, effect->assetPath);
  }, std::move(whenShown));
}

void ShowGodWeapon(Ref box, const Warrior& hero) {
  auto* weapon = Template::GetWarriorDeifyTemplate(hero.GetID());
  const int look = weapon ? weapon->weaponAvatar : 0;
  const std::string effect =
      hero.IsDefiyActive() ? Template::GetGodWeaponEffect(hero.GetID(), hero.data.deifyEnhanceLevel) : "";
  Show(box, Template::GetWeaponAvatar(look), [=](Ref model) {
    if (auto* spot = Find<GodWeaponTemplate>(look / 10))
      PutInPlace(model, {spot->guiPositionX, spot->guiPositionY, spot->guiPositionZ},
                 {spot->guiRotateX, spot->guiRotateY, spot->guiRotateZ}, glm::vec3(1));
    AddPart(model, "effect", effect);
  }, {});
}

void ShowPortrait(Ref portrait, const Warrior& hero, bool withWeaponEffect) {
  enum Control { Box, Faction, Name, Quality };
  ShowModel(portrait[Box], hero, withWeaponEffect);
  portrait[Faction]->sprite = UIHelper::GetWarriorClassifyIconName(hero.GetClassify());
  portrait[Name]->text = hero.GetName();
  portrait[Name]->color = UIHelper::GetWarriorTopColor(hero.GetQuality());
  portrait[Quality]->text = UIHelper::GetWarriorQualityDesc(hero.GetQuality());
}

void ShowModel(Ref box, const PlayerLook& player, WhenShown whenShown) {
  auto* plain = Find<PlayerTemplate>(player.icon);
  auto* dress = FindBy<&FashionTemplate::id>(player.dress);
  auto place = static_cast<std::size_t>(player.icon - 1);
  bool isDressed = dress && place < dress->avatarId.size() && place < dress->weaponId.size();
  Id avatar = isDressed ? dress->avatarId[place] : plain ? plain->avatarId : 0;
  Id weapon = isDressed ? dress->weaponId[place] : plain ? plain->weaponId : 0;
  auto* wing = FindBy<&WingTemplate::Wingid>(player.wing);
  Show(box, avatar, [=, hasWeapon = player.hasWeapon](Ref model) {
    if (auto* row = Find<AvatarTemplate>(avatar)) model->scale = ScaleOf(glm::vec3(row->guiAvatarScale));
    if (hasWeapon) AddWeapon(model, kWeapon, weapon);
    if (wing) AddPart(model, kWings, wing->avatarPath);
  }, std::move(whenShown));
}

void ShowModel(Ref box, const CreatureTemplate& figure, int system, WhenShown whenShown) {
  Show(box, figure.avatarEntry, [=](Ref model) {
    using Spot = sceneboxavatartemplate;
    if (!system) PutInPlace(model, figure.avatarEntry);
    else if (auto* spot = FindBy<&Spot::avatarid, &Spot::type>(figure.avatarEntry, system))
      PutInPlace(model, spot->position, spot->rotation, spot->scale);
    if (figure.leftWeaponAvatarEntry <= 0) return;  // a right one comes only with it
    AddWeapon(model, kWeapon, figure.leftWeaponAvatarEntry);
    AddWeapon(model, kSecondWeapon, figure.rightWeaponAvatarEntry);
  }, std::move(whenShown));
}

void ShowModel(Ref box, const TreasureTemplate& mech, WhenShown whenShown) {
  Show(
      box, mech.model, [avatar = mech.model](Ref model) { PutInPlace(model, avatar); }, std::move(whenShown));
}

void ClearModel(Ref box) { ScriptHelp::ShowAvatar(box, 0, {}); }

void ShowModel(Ref box, const WingTemplate& wings) {
  if (!box) return;
  ClearModel(box);
  Ref window = WindowOf(box);
  UIUtility::HoldInput(window);
  const int asked = ++box->avatarsAsked;
  ScriptHelp::Load(wings.avatarPath, ScriptHelp::AssetLoadPriority::Middle, [=](Ref model) {
    UIUtility::FreeInput(window);
    if (box && box->avatarsAsked == asked) box->SetAvatar(Instantiate(model));
  });
}
