#include "host/scene.h"

#include <filesystem>
#include <glm/geometric.hpp>
#include <map>

#include "host/client.h"
#include "host/panels.h"
#include "host/scripthelp.h"
#include "lib/clock.h"
#include "lib/file.h"
#include "lib/text.h"

namespace {

std::map<int, Ref> scenes;

void ShowWhenReady(Ref loading) {
  if (OnSceneLoadedForceCheck()) return PanelLogic::OnClickClose(loading);
  ScriptHelp::StartCoroutine(loading, {0.1, [=] { ShowWhenReady(loading); }});
}

constexpr float kShort = 1e-4f;  // a way as short as this is rounding and leads nowhere

}  // namespace

void Scene::Enter(int scene) {
  entry = scene;
  if (scene == LOGIN_ID) {
    UIUtility::CloseAllPanels();
    UIUtility::ShowPanel("LoginPanel");
  } else {
    UIUtility::HidePanel("LoginPanel");
  }
  if (double seconds = GLToNumber(ScriptHelp::GetServerConfig("LoadingSeconds")); seconds > 0) {
    UIUtility::ShowPanel("LoadingPanel");
    Ref panel = UIUtility::GetPanelSceneObject("LoadingPanel");
    panel[0]->text = GLGetLoadingInfo();
    ScriptHelp::StartCoroutine(panel, {seconds, [=] { ShowWhenReady(panel); }});
  }
  OnEnterScene(scene);
}

bool Scene::IsLoading() { return UIUtility::IsPanelShowing("LoadingPanel"); }

std::string Scene::LoadAll() {
  std::string errors;
  for (const std::string& path : AssetFiles("scenes", ".json")) {
    std::string name = std::filesystem::path(path).stem(), reason;
    std::optional<JsonValue> file = ParseJson(ReadFile(path).value_or(""), &reason);
    if (!file) errors += path + ": " + reason + "\n";
    else scenes[int(GLToNumber(name))] = Layouts::Build("assets/scenes/" + name, *file, errors);
  }
  return errors;
}

void Scene::LoadScene(int scene, std::function<void()> callback) {
  ScriptHelp::Later([=, callback = std::move(callback)] {
    if (auto known = scenes.find(scene); known == scenes.end()) {
      logerror("There is no scene " + std::to_string(scene));
    } else {
      for (Ref thing : std::vector(Root()->children)) Destroy(thing);
      Ref copy = Instantiate(known->second);
      for (Ref thing : std::vector(copy->children)) Attach(thing, Root(), false);
      Destroy(copy);
    }
    callback();
  });
}

Ref Scene::Root() {
  static Ref root;
  if (!root) root = NewObject("Scene");
  return root;
}

Ref Scene::Find(std::string_view name) { return FindChild(Root(), name); }

Ref Scene::Camera() {
  static Ref camera;
  if (!camera) camera = Find("GuajiCamera");
  return camera;
}

Ref Scene::Unit(int slot) {
  std::vector<Ref> all{Root()};
  for (std::size_t i = 0; i < all.size(); ++i) {
    if (all[i]->slot == slot) return all[i];
    all.insert(all.end(), all[i]->children.begin(), all[i]->children.end());
  }
  return {};
}

void Scene::AddFloatingText(Ref unit, std::string_view text, int style) {
  unit->floating.push_back({std::string(text), style, clock});
  unit->unseen.emplace_back(text);
  if (unit->floating.size() > 32) unit->floating.erase(unit->floating.begin());
  if (unit->unseen.size() > 100) unit->unseen.erase(unit->unseen.begin());
}

namespace {

/// A place of the world as somebody inside `parent` sees it.
glm::vec3 Inside(Ref parent, glm::vec3 place) {
  return glm::inverse(Scene::WorldRotation(parent)) * (place - WorldPosition(parent)) / Scene::SizeIn(parent);
}

}  // namespace

void Scene::SetWorldPosition(Ref object, glm::vec3 position) {
  object->position = Inside(object->parent, position);
}

void Scene::MoveTo(Ref object, glm::vec3 position, double seconds) {
  object->Move({Tween::Position, object->position, Inside(object->parent, position), std::max(seconds, 0.0)});
}

glm::quat Scene::WorldRotation(Ref object) {
  glm::quat rotation(1, 0, 0, 0);
  for (; object; object = object->parent) rotation = object->rotation * rotation;
  return rotation;
}

glm::vec3 Scene::SizeIn(Ref parent) {
  glm::vec3 size(1);
  for (; parent; parent = parent->parent)
    for (int axis = 0; axis < 3; ++axis)
      if (parent->scale[axis] != 0) size[axis] *= parent->scale[axis];
  return size;
}

void Scene::SetWorldRotation(Ref object, glm::quat rotation) {
  object->rotation = glm::inverse(WorldRotation(object->parent)) * rotation;
}

glm::quat Scene::Turn(glm::vec3 degrees) { return glm::quat(glm::radians(degrees)); }

glm::vec3 Scene::Forward(Ref object) { return WorldRotation(object) * glm::vec3(0, 0, 1); }

glm::quat Scene::Looking(glm::vec3 direction) {
  float length = glm::length(direction);
  if (!(length > kShort)) return {1, 0, 0, 0};
  direction /= length;
  float around = std::atan2(direction.x, direction.z), down = -std::asin(std::clamp(direction.y, -1.f, 1.f));
  return glm::quat(glm::vec3(down, around, 0));
}

void Scene::LookAt(Ref object, glm::vec3 point) {
  glm::vec3 way = point - WorldPosition(object);
  if (glm::length(way) > kShort) SetWorldRotation(object, Looking(way));
}

std::optional<Scene::Sight> Scene::See(glm::vec3 place) {
  constexpr float kHalfHeight = 640, kUsualView = 60;  // of the screen; degrees from its top to its bottom
  Ref camera = Camera();
  const glm::vec3 way = glm::inverse(WorldRotation(camera)) * (place - WorldPosition(camera));
  if (!(way.z > kShort)) return {};
  const double degrees = camera->value > 0 ? camera->value : kUsualView;
  const float unit = kHalfHeight / float(std::tan(glm::radians(degrees / 2))) / way.z;
  return Sight{glm::vec2(way) * unit, unit};
}

bool Scene::IsMoving(Ref object) { return std::ranges::any_of(object->tweens, &Tween::direction); }

void Scene::Highlight(Ref object, bool on) { object->style = on ? "highlight" : ""; }
