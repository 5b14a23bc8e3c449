#include "battle/stagemanager.h"

#include "battle/fightkind.h"
#include "battle/gameunits/effectcreator.h"
#include "battle/guaji.h"
#include "battle/stageloader.h"
#include "battle/stages/guajistage.h"
#include "battle/stages/normalstage.h"
#include "data/constanttemplate.h"
#include "host/device.h"
#include "host/scene.h"
#include "host/scripthelp.h"
#include "logic/channel.h"

CStageManager StageManager;

Spot SpotOf(Ref object) { return {WorldPosition(object), Scene::WorldRotation(object)}; }

void CStage::After(double seconds, std::function<void()> step) {
  ScriptHelp::StartCoroutine(room, {seconds, std::move(step)});
}

CStage& CStageManager::Cur() const {
  static CStage none;
  return curStage ? *curStage : none;
}

bool CStageManager::IsBusy() const { return kind && !kind->givesWay; }

bool CStageManager::CreateStage(Json record, const FightKind& kind, int stage) {
  if (loading) return logerror("A stage is loading!" + std::to_string(stage)), false;
  if (ConstantTemplate.SaveBattleLog && IsDeveloper() && !record["isInTest"].Bool())
    DeveloperFiles::Write("stageinfo.txt", record.Dump());
  std::optional<StageInfo> info = BuildStageInfo(record, stage);
  if (!info && !IsBusy()) EnterGuaJiStage();
  if (!info) return false;
  return StartStage(std::make_shared<CNormalStage>(std::move(*info)), kind, stage);
}

bool CStageManager::EnterGuaJiStage(std::function<void()> whenReady) {
  return Start(std::make_shared<CGuajiStage>(), nullptr, CGuaJi::GetStage(), std::move(whenReady));
}

bool CStageManager::Start(std::shared_ptr<CStage> stage, const FightKind* newKind, int id,
                          std::function<void()> whenReady) {
  if (loading) return logerror("A stage is loading!" + std::to_string(id)), false;
  ClearStage();
  loading = true;
  kind = newKind;
  curStage = std::move(stage);
  callback = std::move(whenReady);
  StageLoader::Load(id);
  return true;
}

void CStageManager::ClearStage() {
  if (!curStage) return;
  StageLoader::Stop();
  curStage->DestroyStage();
  // It may be the one that asked for this: it lives until it has returned.
  ScriptHelp::Later([last = std::exchange(curStage, {})] {});
  kind = nullptr;
  Destroy(result);
  callback = {};
  loading = false;
  EffectCreator::Clear();
}

void CStageManager::EndStage() { Cur().EndStage(); }

void CStageManager::OnSceneReady() {
  Cur().EnterStage();
  Cur().BeginStage();
}

void CStageManager::RunCallback() {
  if (auto whenReady = std::exchange(callback, {})) whenReady();
}

void CStageManager::SetStageSpeed(int speed) {
  stageSpeed = speed;
  ScriptHelp::SetGameSpeed(speed == 1 ? 1 : 1.5);
}
