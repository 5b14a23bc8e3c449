#include "battle/gameunits/baseunit.h"

#include <algorithm>

#include "battle/gameunits/effectcreator.h"
#include "battle/guaji.h"
#include "host/panels.h"
#include "host/scene.h"
#include "host/scripthelp.h"
#include "host/unit.h"
#include "lib/text.h"

ScriptUnit& BaseUnit::nativeInfo() const { return GetScriptUnit(obj); }

void BaseUnit::Later(double seconds, std::function<void()> action) {
  ScriptHelp::StartCoroutine(obj, {seconds, std::move(action)});
}

void BaseUnit::OnCreateHud() { hudPanel.Init(nativeInfo().hudPanelObj, *this); }

void BaseUnit::OnDestroy() {
  for (Ref effect : std::exchange(ownEffects, {})) Destroy(effect);
  StageManager.Cur().UnitDestroy(*this);
  ClearAllBuff();
}

void BaseUnit::InitPosAndRot(const Spot& spot) {
  initSpot = spot;
  SetPosAndRot(spot);
}

void BaseUnit::SetPosAndRot(const Spot& spot) {
  Scene::SetWorldPosition(obj, spot.position);
  Scene::SetWorldRotation(obj, spot.rotation);
}

void BaseUnit::HideUnit() {
  HideHudPanel();
  Scene::SetWorldPosition(obj, {initSpot.position.x, 0, initSpot.position.z});  // under the ground
}

void BaseUnit::ShowUnit() {
  ShowHudPanel();
  Scene::SetWorldPosition(obj, initSpot.position);
}

void BaseUnit::FaceTo(glm::vec3 position) { Scene::LookAt(obj, position); }

void BaseUnit::MoveTo(glm::vec3 position, double seconds) { Scene::MoveTo(obj, position, seconds); }

void BaseUnit::RunToPos(glm::vec3 position, double seconds) {
  FlyToPos("Run", position, seconds);
  Later(seconds, [this] { nativeInfo().Stop("Run"); });
}

void BaseUnit::FlyToPos(std::string_view state, glm::vec3 position, double seconds) {
  FaceTo(position);
  PlayAnimation(state);
  MoveTo(position, seconds);
}

void BaseUnit::Appear() { nativeInfo().CallAppear(); }

void BaseUnit::AppearEnd() {
  PlayAnimation("Idle");
  StageManager.Cur().AppearDone();
}

Unit BaseUnit::FindEnemyInRange(const std::vector<Unit>& units, double range) const {
  auto near = [&](const Unit& unit) {
    return unit && !unit->IsDead() && std::abs(unit->obj->position.x - obj->position.x) <= range;
  };
  auto found = range > 0 ? std::ranges::find_if(units, near) : units.end();
  return found == units.end() ? nullptr : *found;
}

void BaseUnit::PlayAnimation(std::string_view state, bool isReaction) {
  if (!obj) return;
  lastStateName = state;
  if (isReaction && !buffAction.empty()) nativeInfo().CallSpell(state);
  else nativeInfo().Play(state);
  DoBuffAnimation(state);
}

void BaseUnit::PlayRepeatAnimation(std::string_view state) {
  if (!obj) return;
  bool isHeld = !buffAction.empty() && !nativeInfo().IsCurrrentAnimationName("Hurt");
  if (isHeld) nativeInfo().CallSpell(state);
  else nativeInfo().Play(state, true);
  DoBuffAnimation(state);
  lastStateName = state;
}

bool BaseUnit::IsInDodge() const {
  return lastStateName == "Dodge" && nativeInfo().IsCurrrentAnimationName("Dodge");
}
bool BaseUnit::IsInBlock() const {
  return lastStateName == "Block" && nativeInfo().IsCurrrentAnimationName("Block");
}

void BaseUnit::PlayWeaponAnimation(std::string state) {
  for (const char* bone : {"weapon01", "weapon02"}) PlayOn(bone, state);
}

void BaseUnit::PlayWingAnimation(std::string state) { PlayOn("back_parts", state); }

void BaseUnit::PlayOn(std::string_view bone, const std::string& state) {
  Ref worn = FindChild(avatar, bone);
  if (worn)
    for (Ref thing : worn->children) thing->animation = state;
}

void BaseUnit::CreateEffect(int effect, std::string_view bone, std::function<void(Ref)> made) {
  EffectCreator::CreateEffectAt(effect, obj, bone, [=, this, root = obj](Ref playing) {
    if (playing && root) {
      playing->animationSpeed = obj->animationSpeed;
      if (isInHighLight) Scene::Highlight(playing, true);
    }
    if (made) made(playing);
  });
}

void BaseUnit::CreateEffectParams(std::string_view effectAndBone, std::function<void(Ref)> made) {
  auto [effect, bone] = IdAndBone(effectAndBone);
  if (effect) return CreateEffect(effect, bone, std::move(made));
  log("CreateEffect with param failed");
  if (made) made({});
}

void BaseUnit::CreateEffectEvt(std::string effectAndBone) { CreateEffectParams(effectAndBone); }

void BaseUnit::MakeOwn(Ref effect) {
  std::erase_if(ownEffects, [](Ref old) { return !old; });
  ownEffects.push_back(effect);
  if (isInHighLight) Scene::Highlight(effect, true);
}

void BaseUnit::AddFloatingText(std::string_view text, FloatingTextStyles::Type style) {
  if (obj && !CGuaJi::IsOutOfSight()) nativeInfo().AddFloatingText(text, style);
}

void BaseUnit::PlaySound(std::string sound) {
  if (!CGuaJi::IsOutOfSight()) SoundManager::Play2DSound(int(GLToNumber(sound)));
}

void BaseUnit::VibrateCamera(std::string strength) {
  if (!UIUtility::IsPanelShowing("HousePanel")) ScriptHelp::Record("PlayVibrate", strength);
}

void BaseUnit::VibrateCameraOnHitTarget(std::string strength) { VibrateCamera(std::move(strength)); }

void BaseUnit::AcquireHightLight() {
  isInHighLight = true;
  nativeInfo().AcquireHightLight();
}

void BaseUnit::ClearPPEffect() {
  isInHighLight = false;
  nativeInfo().ClearPPEffect();
  for (Ref effect : ownEffects) Scene::Highlight(effect, false);
}
