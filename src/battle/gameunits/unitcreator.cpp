#include "battle/gameunits/unitcreator.h"

#include "data/template/creaturetemplate.h"
#include "data/template/playertemplate.h"
#include "data/template/warriorcardtemplate.h"
#include "host/scripthelp.h"

namespace {

Unit Make(UnitInfo info, Ref parent) {
  Unit unit = std::make_shared<BaseUnit>(std::move(info));
  unit->obj = NewObject("Unit" + std::to_string(unit->Slot()), parent);
  unit->obj->slot = unit->Slot();
  return unit;
}

}  // namespace

void UnitCreator::CreateUnit(UnitInfo info, Ref parent, std::function<void(Unit)> callback) {
  Id model = 0;
  if (info.isCreature) {
    if (auto* row = Find<CreatureTemplate>(info.cretureEntry)) model = row->avatarEntry;
  } else if (info.isMainHero) {
    if (auto* row = Find<PlayerTemplate>(info.profession)) model = row->avatarId;
  } else if (auto* row = Find<WarriorCardTemplate>(info.warriorEntry)) {
    model = row->avatarID;
  }
  ScriptHelp::LoadAvatar(model, [=](Ref avatar) {
    if (!parent) return Destroy(avatar);
    if (!avatar) return callback({});
    Unit unit = Make(info, parent);
    unit->avatar = avatar;
    Attach(avatar, unit->obj);
    callback(unit);
  });
}

Unit UnitCreator::CreateShieldUnit(int slot, Ref parent) {
  UnitInfo info;
  info.allIndex = slot;
  return Make(info, parent);
}

void EffectCreator::Clear() {}
