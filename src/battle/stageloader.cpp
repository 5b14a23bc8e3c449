#include "battle/stageloader.h"

#include "battle/road.h"
#include "battle/stagemanager.h"
#include "battle/world.h"
#include "data/constanttemplate.h"
#include "host/panels.h"
#include "host/scene.h"
#include "host/scripthelp.h"
#include "logic/stages.h"

namespace {

constexpr int kCloud = 23103150;
constexpr double kCloudCloses = 0.7, kCloudParts = 0.8;

Ref steps;              // of the stage that loads; another one ends them
Ref cloud;              // hides the change of the land
bool isCloudy = false;  // it is wanted, perhaps still on its way

/// The stage can't be shown. Nobody stays in it, and none after it is refused.
void GiveUp() {
  if (StageManager.Cur().IsPrologue()) return StageManager.Cur().CheckOpenVideo();
  const bool idle = StageManager.IsIdle();
  StageManager.ClearStage();
  if (!idle) StageManager.EnterGuaJiStage();
}

void HandOver(const StageTemplate& stage) {
  UIUtility::SetEnable(true);
  StageLoader::HideCloud();
  const bool idle = StageManager.IsIdle();
  if (idle) Road::Home();
  else if (!StageManager.Cur().IsPrologue()) Road::Begin();
  if (int music = idle ? ConstantTemplate.MAINCITY_MUSIC : stage.stageBgm) SoundManager::PlayMusic(music);
  StageManager.OnSceneReady();
  StageManager.RunCallback();
}

void ShowLand(const StageTemplate& stage) {
  const bool idle = StageManager.IsIdle();
  const auto view = idle ? CWorld::Idle : CWorld::Battle;
  if (idle) ScriptHelp::SetGameSpeed(1);
  else StageManager.SetStageSpeed(StageManager.stageSpeed);

  // A fight without a land of its own takes place where the heroes are.
  const int land = idle ? stage.worldEntry : stage.sceneBoss;
  if (!land || land == g_World.land) {
    g_World.Look(view, false);
    return HandOver(stage);
  }
  auto change = [=, &stage] {
    g_World.Look(view, true);
    g_World.LoadLand(land, [&stage, mine = steps] {
      if (mine) HandOver(stage);
    });
  };
  // A cloud hides the change, but not the first look at the world, not the prologue, and nothing that the
  // loading screen hides already.
  if (StageManager.Cur().IsPrologue() || (idle && (!g_World.land || Scene::IsLoading()))) return change();
  UIUtility::SetEnable(false);
  StageLoader::ShowCloud();
  ScriptHelp::StartCoroutine(steps, {kCloudCloses, change});
}

}  // namespace

void StageLoader::Load(int id) {
  Stop();
  steps = NewObject("loading");
  const auto* stage = Find<StageTemplate>(id);
  if (!stage) {
    logerror(Format("not such stage template data[%d]", id));
    return ScriptHelp::StartCoroutine(steps, {0.0, GiveUp});
  }
  g_Stages.currentStage = id;
  UIEffect::Clear();
  g_World.Enter(*stage, [stage, mine = steps](bool found) {
    if (!mine) return;
    found ? ShowLand(*stage) : GiveUp();
  });
}

void StageLoader::Stop() {
  if (steps) UIUtility::SetEnable(true);
  Destroy(steps);
}

void StageLoader::ShowCloud() {
  isCloudy = true;
  UIEffect::PlayAt(kCloud, 0, 0, [](Ref effect) {
    Destroy(isCloudy ? cloud : effect);
    if (isCloudy) cloud = effect;
  });
}

void StageLoader::HideCloud() {
  isCloudy = false;
  if (!cloud) return;
  FindChild(cloud, "cx1")->animation = "cloud_1an 2";
  FindChild(cloud, "cx3")->animation = "cloud_3an 2";
  ScriptHelp::StartCoroutine(cloud, {kCloudParts, [gone = cloud] { Destroy(gone); }});
}
