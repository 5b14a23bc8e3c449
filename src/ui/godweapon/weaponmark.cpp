#include "ui/godweapon/weaponmark.h"

#include "data/constanttemplate.h"
#include "host/effects.h"
#include "host/scripthelp.h"
#include "ui/cost.h"

namespace {

/// Nothing is loaded again for an effect that shows already.
void ShowEffect(Ref place, const std::string& path) {
  if (place->texture == path) return;
  place->texture = path;
  for (Ref shown : std::vector(place->children)) Destroy(shown);
  if (path.empty()) return;
  ScriptHelp::Load(path, ScriptHelp::AssetLoadPriority::Middle, [=](Ref effect) {
    if (place->texture == path && place->children.empty()) Effects::Play(effect, place);
  });
}

}  // namespace

const WarriorMarkDeifyTemplate* WeaponMark::Find(const Warrior& hero, int place) {
  auto& marks = FindAll<&WarriorMarkDeifyTemplate::warriorid>(hero.GetTypeID());
  return place >= 1 && place <= std::ssize(marks) ? marks[place - 1] : nullptr;
}

bool WeaponMark::CanActivate(const Warrior& hero, int place) {
  const WarriorMarkDeifyTemplate* row = Find(hero, place);
  return row && hero.IsDefiyActive() && !hero.IsDefiyMarkActiveType(place) &&
         row->enhanceLv <= hero.data.deifyEnhanceLevel && Cost().Items(row->needitems).IsMet();
}

void WeaponMark::Show(Ref card, const Warrior& hero, int place) {
  const WarriorMarkDeifyTemplate* row = Find(hero, place);
  card->active = row != nullptr;
  if (!row) return;
  const bool isActive = hero.IsDefiyMarkActiveType(place);
  card[Icon]->texture = row->icon;
  card[Icon]->grey = !isActive;
  card[Name]->text = row->name;
  auto effect = ConstantTemplate.WarriorMarkEffectIDS.find(place);
  const bool hasEffect = isActive && effect != ConstantTemplate.WarriorMarkEffectIDS.end();
  ShowEffect(card[Effect], hasEffect ? effect->second : "");
}
