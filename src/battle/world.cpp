/*
 * Brings up a stage's scene and its group of places, and steers the camera over them. Enter fills
 * places and poses, which Look, ShiftView, LookAt and OnDrag read, so it has to have answered
 * first. The land comes separately through LoadLand, and Scroll moves it. Until LookAt has set a
 * distance, OnDrag does nothing.
 */
#include "battle/world.h"

#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include "battle/stagemanager.h"
#include "data/template/sceneprefabtemplate.h"
#include "data/template/stagehelpertemplate.h"
#include "host/scene.h"
#include "host/scripthelp.h"
#include "host/touch.h"

namespace {

constexpr float kTurn = 0.03f;  // degrees for a unit of the interface
constexpr glm::vec2 kLeast{-200, -170}, kMost{200, 250};

}  // namespace

CWorld g_World;
CLEARED_AT_LOGIN(g_World);

void CWorld::Enter(const StageTemplate& stage, std::function<void(bool)> answer) {
  // The stage is captured by reference and read once the scene is there, so it has to outlive the
  // load.
  auto ready = [this, &stage, answer = std::move(answer)] { answer(FindPlaces(stage)); };
  if (stage.sceneEntries == scene) return ScriptHelp::Later(ready);
  scene = stage.sceneEntries;
  land = wantedLand = 0;  // it goes with its scene
  Scene::LoadScene(scene, ready);
}

bool CWorld::FindPlaces(const StageTemplate& stage) {
  Ref level = Scene::Find("Level");
  places = stage.positionType > 0 ? FindChild(level, std::to_string(stage.positionType)) : Ref();
  if (!places) places = FindChild(level, "mainstage");
  for (Ref others : level->children) others->active = others == places;  // what stands among them shows
  const auto* views = Find<StageHelperTemplate>(stage.positionType);
  if (!places || !views) {
    logerror(Format("stage %d has no %s", stage.entry, places ? "camera" : "places"));
    return false;
  }
  // A view that the row lacks stays as it was.
  auto set = [this](View view, const char* eye, const Pose& pose) {
    if (pose.fieldOfView <= 0) return;
    poses[view] = pose;
    Ref mark = Scene::Find(eye);
    mark->position = pose.position;
    mark->rotation = Scene::Turn(pose.rotation);
  };
  set(Idle, "GuaJiEye", {views->GuaJiPostion, views->GuaJiRotate, views->GuaJiFieldOfView});
  set(Battle, "BattleEye", {views->BattlePostion, views->BattleRotate, views->BattleFieldOfView});
  return true;
}

void CWorld::LoadLand(int row, std::function<void()> answer) {
  const auto* prefab = Find<ScenePrefabTemplate>(row);
  if (!prefab) {
    logerror(Format("ScenePrefabTemplate nil.[%d]", row));
    return answer();
  }
  // The latest request wins: after rows 3 and then 5, an asset for 3 that arrives late is dropped
  // but still answered.
  wantedLand = row;
  ScriptHelp::Load(prefab->assetPath, ScriptHelp::AssetLoadPriority::Immediate, [=, this](Ref asset) {
    if (asset && wantedLand == row) {
      Destroy(landObject);
      // The copy is a sibling of front, so when the whole land moves it lies outside landObject
      // and has to go separately.
      Destroy(back);
      land = row;
      landObject = Instantiate(asset, Scene::Find("scene"));
      Ref moving = FindChild(landObject, "Active");
      front = moving ? moving : landObject;
      frontStart = front->position;
      length = float(prefab->offset);
    }
    answer();
  });
}

void CWorld::Scroll(float way) {
  if (!front || length <= 0) return;
  if (!back) back = Instantiate(front, front->parent);
  front->position.x -= way;
  // With a start of 0 and a length of 20, front at -20.5 goes to -0.5 and the copy to 19.5. Only
  // one length is added per call, so way has to stay below it.
  if (front->position.x <= frontStart.x - length) front->position.x += length;
  back->position = front->position + glm::vec3(length, 0, 0);
}

void CWorld::Look(View look, bool atOnce) {
  constexpr double kGlide = 0.6;
  view = look;
  dragged = {};
  Ref camera = Scene::Camera();
  const Pose& pose = poses[view];
  const glm::vec3 before = std::exchange(rotation, pose.rotation);
  camera->value = pose.fieldOfView;
  camera->StopTweens();
  if (atOnce) {
    camera->position = pose.position;
    camera->rotation = Scene::Turn(rotation);
  } else {
    camera->Move({Tween::Position, camera->position, pose.position, kGlide});
    camera->Move({Tween::Rotation, before, rotation, kGlide});
  }
}

void CWorld::ShiftView(glm::vec3 by) { Scene::Camera()->position = poses[view].position + by; }

void CWorld::LookAt(glm::vec3 point) { pivotDistance = glm::distance(poses[view].position, point); }

void CWorld::OnDrag() {
  Ref camera = Scene::Camera();
  if (pivotDistance <= 0 || StageManager.IsStageLoading() || Scene::IsMoving(camera)) return;
  // lastDrag follows the finger even past the limits, so turning back takes effect at once: 200
  // less 10 gives 190.
  dragged = glm::clamp(dragged + Touch::distance - lastDrag, kLeast, kMost);
  lastDrag = Touch::distance;
  const Pose& start = poses[view];
  rotation = start.rotation + glm::vec3(-dragged.y, dragged.x, 0) * kTurn;
  auto ahead = [this](glm::vec3 turned) { return Scene::Turn(turned) * glm::vec3(0, 0, pivotDistance); };
  // The start position plus the first ahead is the pivot; stepping back from it along the new
  // direction keeps the camera equally far from that point.
  camera->position = start.position + ahead(start.rotation) - ahead(rotation);
  camera->rotation = Scene::Turn(rotation);
}
