#include "logic/outfit.h"

#include "data/template/effecttemplate.h"
#include "host/effects.h"
#include "host/scripthelp.h"

namespace {

void Hang(Ref model, std::string bone, const std::string& path, std::string name, Ref (*make)(Ref, Ref)) {
  if (path.empty()) return;
  ScriptHelp::Load(path, ScriptHelp::AssetLoadPriority::Middle, [=](Ref asset) {
    if (!asset || !model) return;
    Ref at = FindChild(model, bone);
    if (!at) at = model;
    Destroy(FindChild(at, name));
    make(asset, at)->name = name;
  });
}

}  // namespace

void Hang(Ref model, std::string bone, const std::string& path, std::string name) {
  Hang(model, std::move(bone), path, std::move(name), Effects::Play);
}

void Outfit::PutOn(Ref model) const {
  constexpr const char *kWeapon = "weapon01", *kSecondWeapon = "weapon02";
  if (isUnarmed) model->style = "unarmed";
  if (weapon > 0) ScriptHelp::LoadOnto(model, kWeapon, weapon, weaponClip);
  if (secondWeapon > 0) ScriptHelp::LoadOnto(model, kSecondWeapon, secondWeapon, weaponClip);
  Hang(model, kWeapon, weaponEffect, "weaponEffect01");
  if (isEffectOnBoth) Hang(model, kSecondWeapon, weaponEffect, "weaponEffect02");
  Hang(model, "back_parts", wings, "wing", Instantiate);
  int number = 0;
  for (const auto& [bone, id] : effects) {
    ++number;
    if (const auto* effect = Find<EffectTemplate>(id))
      Hang(model, bone, effect->assetPath, "Effect_" + std::to_string(number));
  }
}
