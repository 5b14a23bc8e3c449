#include "battle/world.h"

#include "data/template/sceneprefabtemplate.h"
#include "data/template/stagehelpertemplate.h"
#include "host/scene.h"
#include "host/scripthelp.h"

CWorld g_World;
CLEARED_AT_LOGIN(g_World);

void CWorld::Enter(const StageTemplate& stage, std::function<void(bool)> answer) {
  auto ready = [this, &stage, answer = std::move(answer)] { answer(FindPlaces(stage)); };
  if (stage.sceneEntries == scene) return ScriptHelp::Later(ready);
  scene = stage.sceneEntries;
  land = 0;  // it goes with its scene
  Scene::LoadScene(scene, ready);
}

bool CWorld::FindPlaces(const StageTemplate& stage) {
  Ref level = Scene::Find("Level");
  places = stage.positionType > 0 ? FindChild(level, std::to_string(stage.positionType)) : Ref();
  if (!places) places = FindChild(level, "mainstage");
  const auto* views = Find<StageHelperTemplate>(stage.positionType);
  if (!places || !views) {
    logerror(Format("stage %d has no %s", stage.entry, places ? "camera" : "places"));
    return false;
  }
  // A view that the row lacks stays as it was.
  if (views->GuaJiFieldOfView > 0)
    poses[Idle] = {views->GuaJiPostion, views->GuaJiRotate, views->GuaJiFieldOfView};
  if (views->BattleFieldOfView > 0)
    poses[Battle] = {views->BattlePostion, views->BattleRotate, views->BattleFieldOfView};
  return true;
}

void CWorld::LoadLand(int row, std::function<void()> answer) {
  const auto* prefab = Find<ScenePrefabTemplate>(row);
  if (!prefab) {
    logerror(Format("ScenePrefabTemplate nil.[%d]", row));
    return answer();
  }
  land = row;
  ScriptHelp::Load(prefab->assetPath, ScriptHelp::AssetLoadPriority::Immediate, [=, this](Ref asset) {
    if (asset && land == row) {
      Destroy(landObject);
      landObject = Instantiate(asset, Scene::Find("scene"));
    }
    answer();
  });
}

void CWorld::Look(View view, bool atOnce) {
  Ref camera = Scene::Find("GuajiCamera");
  const Pose& pose = poses[view];
  camera->value = pose.fieldOfView;
  if (!atOnce) return camera->PlayTweens(view);
  camera->StopTweens();
  camera->position = pose.position;
  camera->rotation = Scene::Turn(pose.rotation);
}
