#include "battle/gameunits/unitcreator.h"

#include "battle/gameunits/behaviourmanager.h"
#include "battle/gameunits/unitkinds.h"
#include "data/template/creaturetemplate.h"
#include "data/template/fashiontemplate.h"
#include "data/template/playertemplate.h"
#include "data/template/warriorcardtemplate.h"
#include "host/scripthelp.h"
#include "host/unit.h"

namespace {

template <class Kind>
Unit Make(UnitInfo info, std::string_view name, Ref parent) {
  Unit unit = std::make_shared<Kind>(std::move(info));
  unit->obj = NewObject(name, parent);
  unit->obj->slot = unit->Slot();
  return unit;
}

/// What the tables say of a unit before it is made.
struct Plan {
  std::string kind;  ///< as errors name it
  std::string name;  ///< of its scene object
  Id model = 0;
  bool isBossHud = false;
  std::string missing;  ///< why there can't be one
  Unit (*make)(UnitInfo info, std::string_view name, Ref parent) = Make<WarriorUnit>;
};

Plan PlanCreature(UnitInfo& info) {
  Plan plan{"Create Creature", std::to_string(info.cretureEntry) + "(12)"};
  plan.make = info.isUnDestroyCreature ? Make<UnDestroyCreatureUnit> : Make<CreatureUnit>;
  auto* row = Find<CreatureTemplate>(info.cretureEntry);
  if (!info.cretureEntry) plan.missing = "the cretureEntry is nil";
  else if (!row)
    plan.missing = "the creTemplate is nil. cretureEntry[" + std::to_string(info.cretureEntry) + "]";
  if (!row) return plan;
  info.hasApprear = row->rushaction == 1;
  plan.isBossHud = row->hpShowType == 2 && !info.isUnDestroyCreature;
  plan.model = row->avatarEntry;
  return plan;
}

Plan PlanWarrior(const UnitInfo& info) {
  Plan plan{"Create Warrior", std::to_string(info.warriorEntry)};
  auto* row = Find<WarriorCardTemplate>(info.warriorEntry);
  if (!info.warriorEntry) plan.missing = "the warriorEntry is nil";
  else if (!row) plan.missing = "the wrrTemplate is nil";
  if (row) plan.model = row->avatarID;
  return plan;
}

Plan PlanMainHero(UnitInfo& info) {
  Plan plan{"CreateMainHero", std::to_string(info.playerId) + "_" + std::to_string(info.profession)};
  auto* row = Find<PlayerTemplate>(info.profession);
  if (!info.profession) plan.missing = "the profession is nil";
  else if (!row) plan.missing = "the playerConfig is nil";
  if (!row) return plan;
  info.warriorEntry = row->warriorEntry;
  plan.model = row->avatarId;
  if (info.dressId) {
    auto* dress = FindBy<&FashionTemplate::id>(info.dressId);
    auto worn = std::size_t(info.profession - 1);
    plan.model = dress && worn < dress->avatarId.size() ? dress->avatarId[worn] : 0;
  }
  return plan;
}

/// The shadow at his feet.
void CreateBlob(const BaseUnit& unit) {
  if (unit.serverInfo.hideBlob) return;
  ScriptHelp::Load("GameData/Other/blob", ScriptHelp::AssetLoadPriority::Middle,
                   [root = unit.obj, height = unit.serverInfo.blobHeight](Ref asset) {
                     if (root) Instantiate(asset, root)->position = {0, float(height), 0};
                   });
}

void Create(Plan plan, UnitInfo info, Ref parent, std::function<void(Unit)> callback) {
  auto fail = [=](const std::string& why) { logerror(plan.kind + " failed, " + why); };
  if (!plan.missing.empty()) fail(plan.missing);
  ScriptHelp::LoadAvatar(plan.missing.empty() ? plan.model : 0, [=](Ref model) {
    if (!parent) return Destroy(model);
    if (!model && plan.missing.empty()) fail("the avatarGo is nil");
    if (!model) return callback({});
    Unit unit = plan.make(info, plan.name, parent);
    unit->isBossHud = plan.isBossHud;
    unit->avatar = model;
    unit->avatarNode = NewObject("Avatar", unit->obj);
    Attach(model, unit->avatarNode);
    BehaviourManager::RegisterObj(unit);
    GetScriptUnit(unit->obj).avatar = std::to_string(plan.model);
    callback(unit);
    CreateBlob(*unit);
  });
}

}  // namespace

void UnitCreator::CreateUnit(UnitInfo info, Ref parent, std::function<void(Unit)> callback) {
  Plan plan = info.isUnDestroyCreature || info.isCreature ? PlanCreature(info)
              : info.isWarrior                            ? PlanWarrior(info)
                                                          : PlanMainHero(info);
  Create(std::move(plan), std::move(info), parent, std::move(callback));
}

void UnitCreator::CreateMainHeroMotor(UnitInfo info, Ref parent, std::function<void(Unit)> callback) {
  Plan plan{"CreateMainHeroMotor", "motor", kMotor};
  plan.make = Make<BaseUnit>;
  Create(std::move(plan), std::move(info), parent, std::move(callback));
}

Unit UnitCreator::CreateShieldUnit(int slot, Ref parent) {
  UnitInfo info;
  info.allIndex = slot;
  info.hpInfinite = info.alwaysHide = true;  // nothing but the shield can be spent
  Unit unit = Make<ShieldUnit>(info, "shieldbuff", parent);
  BehaviourManager::RegisterObj(unit);
  return unit;
}

std::shared_ptr<WindowUnit> UnitCreator::CreateWindowUnit(Ref model, Id avatar) {
  UnitInfo info;
  info.hp = info.maxHp = 1;
  auto unit = std::make_shared<WindowUnit>(std::move(info));
  unit->obj = unit->avatar = model;
  unit->isNotBattleUnit = true;
  BehaviourManager::RegisterObj(unit);
  GetScriptUnit(model).avatar = std::to_string(avatar);
  return unit;
}
