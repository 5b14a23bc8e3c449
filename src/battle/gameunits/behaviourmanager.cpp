#include "host/client.h"
#include "host/scripthelp.h"

void BehaviourManager::Start(int id) {
  logwarning("instanceId: " + std::to_string(id) + " can not find start");
}
void BehaviourManager::OnCreateHud(int) {}
void BehaviourManager::CheckUnitMessage(int, std::string_view, std::string_view) {}
void BehaviourManager::OnDestroy(int) {}
