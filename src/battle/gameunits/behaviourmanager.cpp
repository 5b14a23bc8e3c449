#include "battle/gameunits/behaviourmanager.h"

#include <unordered_map>

#include "host/scripthelp.h"
#include "host/unit.h"

namespace {

constexpr int kFirst = 1000, kLast = 100'000'000;

int nextInstanceId = kFirst;
std::unordered_map<int, Unit> instanceObj;

Unit Find(int id) {
  auto known = instanceObj.find(id);
  return known == instanceObj.end() ? nullptr : known->second;
}

}  // namespace

int BehaviourManager::GetInstanceId() {
  do nextInstanceId = nextInstanceId < kLast ? nextInstanceId + 1 : kFirst;
  while (instanceObj.contains(nextInstanceId));
  return nextInstanceId;
}

void BehaviourManager::RegisterObj(Unit unit) {
  unit->instanceId = AddScriptUnit(unit->obj).instanceId = GetInstanceId();
  instanceObj[unit->instanceId] = unit;
}

void BehaviourManager::Start(int id) {
  if (Unit unit = Find(id)) unit->Start();
  else logwarning("instanceId: " + std::to_string(id) + " can not find start");
}

void BehaviourManager::OnCreateHud(int id) {
  if (Unit unit = Find(id)) unit->OnCreateHud();
}

void BehaviourManager::CheckUnitMessage(int id, std::string_view method, std::string_view argument) {
  Unit unit = Find(id);
  if (!unit || method.empty() || method == "NULL") return;
  for (const Calls::Method& known : unit->Methods())
    if (known.name == method) return void(known.run(unit.get(), {std::string(argument)}));
  logwarning("can not find " + std::string(method) + " in " + std::to_string(id) + " name " +
             unit->obj->name);
}

void BehaviourManager::OnDestroy(int id) {
  Unit unit = Find(id);
  if (unit) unit->OnDestroy();
  instanceObj.erase(id);
}
