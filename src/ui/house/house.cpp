#include "ui/house/house.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <glm/trigonometric.hpp>

#include "battle/gameunits/unitcreator.h"
#include "battle/world.h"
#include "data/gamemessage.h"
#include "data/template/sceneprefabtemplate.h"
#include "host/scene.h"
#include "host/scripthelp.h"
#include "host/unit.h"
#include "lib/text.h"
#include "logic/hero.h"
#include "logic/promptmgr.h"
#include "logic/wingmgr.h"

CHouse g_House;
CLEARED_AT_LOGIN(g_House);

namespace {

constexpr int kScene = 540099;
constexpr int kFirstSlot = 30;  // no place of a fight
constexpr glm::vec3 kRoom{-300, 0, 100};
constexpr float kFieldOfView = 60;

/// One of those who stand there.
struct Stand {
  int figure, creature;
  glm::vec3 place;
  float rotation;
  float turned;      ///< where the camera faces him
  float nearer = 1;  ///< how near it comes
  std::string_view waits;
};
const Stand kStands[] = {
    {CHouse::Shop, 200006, {-3.5, 0, -1.3}, 150, -315},
    {CHouse::Rank, 200007, {-2.2, 0, -0.5}, 155, -235},
    {CHouse::MainHero, 0, {0, 0, -0.5}, -190, 0, 1.5, "HouseMainPrompt"},
    {CHouse::Store, 200008, {1.8, 0, -0.5}, -155, 205, 1, "BagUse"},
    {CHouse::Mailbox, 200009, {3, 0, -0.8}, -140, 260, 1, "Mail"},
};
const Stand* StandOf(int figure) {
  auto stand = std::ranges::find(kStands, figure, &Stand::figure);
  return stand == std::end(kStands) ? nullptr : stand;
}

constexpr float kLeast = -340, kMost = 260;  // as far as the finger turns it
constexpr double kApproach = 0.5;
constexpr float kHalfWidth = 0.5f, kTall = 2;  // of a figure, in units of the scene

}  // namespace

void CHouse::Build() {
  room = NewObject("houseRoom", Scene::Root());
  room->position = kRoom;
  figures = {};
  if (const auto* prefab = Find<ScenePrefabTemplate>(kScene))
    ScriptHelp::Load(prefab->assetPath, ScriptHelp::AssetLoadPriority::Immediate, [room = room](Ref asset) {
      if (room && asset) Instantiate(asset, room)->sprite = "room";
    });
  for (const Stand& stand : kStands) Bring(stand.figure);
}

/// Who can't be made leaves his place empty.
void CHouse::Bring(int figure) {
  const Stand& stand = *StandOf(figure);
  UnitInfo info{.allIndex = kFirstSlot + figure, .hp = 100, .maxHp = 100, .angry = 0};
  info.isNPC = true;
  if (figure == MainHero) {
    look = PlayerLook::Mine();
    info.isMainHero = true;
    info.name = WithoutMarkup(name = g_Hero.name);
    info.playerId = g_Hero.GetID();
    info.profession = g_Hero.GetProfession();
    info.wingId = g_WingMgr.m_wingID;
    info.dressId = g_Hero.dressId;
    info.dressWeapon = g_Hero.GetDressWeapon();
    ++wanted;
  } else {
    info.isCreature = true;
    info.cretureEntry = stand.creature;
    info.name = GameMessageAt("HouseFigures", figure);
  }
  UnitCreator::CreateUnit(std::move(info), room, [this, &stand, mine = wanted](Unit unit) {
    if (!unit) return;
    if (stand.figure == MainHero && mine != wanted) return Destroy(unit->obj);
    unit->isNotBattleUnit = true;
    unit->InitPosAndRot({kRoom + stand.place, Scene::Turn({0, stand.rotation, 0})});
    if (Unit old = std::exchange(figures[std::size_t(stand.figure)], unit)) Destroy(old->obj);
  });
}

void CHouse::Show(bool atRest) {
  if (!room) Build();
  isShown = true;
  room->active = true;
  Scene::Find("scene")->active = false;
  Scene::Camera()->active = true;
  if (atRest) {
    view = to = {};
    target.reset();
    step = {};
  }
  Refresh();
  Place();
}

void CHouse::Hide() {
  if (!std::exchange(isShown, false)) return;
  room->active = false;
  Scene::Find("scene")->active = true;
  g_World.Look(StageManager.IsIdle() ? CWorld::Idle : CWorld::Battle, true);
}

void CHouse::Refresh() {
  if (!isShown) return;
  if (look != PlayerLook::Mine() || name != g_Hero.name) Bring(MainHero);
  constexpr int kRed = 19;  // of the controls over a head
  for (const Stand& stand : kStands)
    if (Unit unit = figures[std::size_t(stand.figure)]; unit && unit->obj)
      GetScriptUnit(unit->obj).hudPanelObj[kRed]->active =
          !stand.waits.empty() && PromptMgr::CheckPrompt(stand.waits);
}

void CHouse::Drag(float by) {
  if (IsMoving() || view.nearer > 0) return;
  view.turned = std::clamp(view.turned - by, kLeast, kMost);
  if (isShown) Place();
}

void CHouse::TurnTo(int figure, bool atOnce) {
  const Stand* stand = StandOf(figure);
  if (!stand) return;
  step = {};
  view.nearer = to.nearer = 0;
  target = stand->turned;
  speed = 200 + std::abs(view.turned - *target) * 0.5f;
  if (atOnce) view.turned = *std::exchange(target, std::nullopt);
  if (isShown) Place();
}

void CHouse::Approach(int figure) {
  const Stand* stand = StandOf(figure);
  if (!stand) return;
  target.reset();
  from = before = view;
  to = {stand->turned, stand->nearer};
  step = Timer(kApproach);
}

void CHouse::StepBack() {
  from = view;
  to = before;
  step = Timer(kApproach);
}

void CHouse::Advance() {
  if (!isShown) return;
  if (target) {
    // It slows down before it is there.
    constexpr float kNear = 25, kSlower = 15, kSlowest = 60, kThere = 0.4f;
    const float way = *target - view.turned, most = speed * float(std::min(Time.unscaledDeltaTime, 0.05));
    view.turned += std::clamp(way, -most, most);
    const float left = std::abs(*target - view.turned);
    if (left < kNear && speed > kSlowest) speed -= kSlower;
    if (left < kThere) view.turned = *std::exchange(target, std::nullopt);
  } else if (to.nearer != view.nearer || !step.IsOver()) {
    const float done = float(std::clamp(1 + step.Passed() / kApproach, 0.0, 1.0));
    const float eased = done * done * (3 - 2 * done);
    view = {glm::mix(from.turned, to.turned, eased), glm::mix(from.nearer, to.nearer, eased)};
  }
  Place();
}

/// It slides along the row, and turns three times as far as it would on a circle.
void CHouse::Place() {
  constexpr float kTurn = 0.03f;  // degrees for a unit of the interface
  constexpr float kDistance = 15.5f, kSlide = 0.4f;
  const float angle = -view.turned * kTurn;
  Ref camera = Scene::Camera();
  camera->StopTweens();
  camera->value = kFieldOfView;
  const glm::quat rotation = Scene::Turn({0, -3 * angle, 0});
  const glm::vec3 slid{-kDistance * std::sin(glm::radians(angle)) * kSlide, 1, -4.5f};
  Scene::SetWorldPosition(camera, kRoom + slid + rotation * glm::vec3(0, 0, view.nearer));
  Scene::SetWorldRotation(camera, rotation);
}

int CHouse::FigureAt(glm::vec2 point) const {
  int nearest = 0;
  float least = kHalfWidth;
  for (const Stand& stand : kStands) {
    const auto feet = Scene::See(kRoom + stand.place);
    if (!feet || feet->unit <= 0) continue;
    const glm::vec2 away = (point - feet->point) / feet->unit;
    if (away.y < 0 || away.y > kTall || std::abs(away.x) >= least) continue;
    least = std::abs(away.x);
    nearest = stand.figure;
  }
  return nearest;
}

::Place CHouse::PlaceOf(int figure) const {
  constexpr glm::vec2 kMiddle{360, 640};  // of the screen
  const Stand* stand = StandOf(figure);
  const auto feet = stand ? Scene::See(kRoom + stand->place) : std::nullopt;
  if (!feet) return {};
  const glm::vec2 half = feet->unit * glm::vec2(kHalfWidth, kTall / 2),
                  middle = kMiddle + glm::vec2(feet->point.x, -feet->point.y - half.y);
  return {middle.x - half.x, middle.y - half.y, 2 * half.x, 2 * half.y};
}
