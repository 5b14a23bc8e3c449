#include "battle/stages/trialguajistage.h"

#include "battle/gameunits/unitcreator.h"
#include "battle/world.h"
#include "data/template/characterchattemplate.h"
#include "data/template/dtcombatcustomstemplate.h"
#include "data/warriortables.h"
#include "host/scene.h"
#include "logic/trials.h"

namespace {

constexpr int kFirstPlace = 30, kMiddle = 23;  // of the scene
constexpr double kSkillCD = 1.5, kRest = 0.2;
constexpr double kLongest = 6;  // a strike of which nothing has been heard until then is over
constexpr int kSays[] = {6, 7};

Spot PlaceOf(int slot) { return SpotOf(g_World.places[kFirstPlace + slot - 1]); }

}  // namespace

void CTrialGuajiStage::EnterStage() {
  ScriptHelp::SetGameSpeed(1);
  g_World.Look(CWorld::Idle, true);
}

void CTrialGuajiStage::BeginStage() {
  g_World.LookAt(WorldPosition(g_World.places[kMiddle]) + glm::vec3(2, 0, 0));
  StageManager.OnLoadingFinish();  // nobody has to wait for those who spar
}

void CTrialGuajiStage::DestroyStage() {
  Destroy(room);
  units = {};
  awaited = 0;
  turn = 1;
  isStriking = hasFought = hasTalked = false;
  next = {};
}

void CTrialGuajiStage::Update(double now) {
  const TrialRecord* trial = g_Trials.GetTrialByStage(stage);
  const auto* place = FindBy<&DtcombatcustomsTemplate::customs>(stage);
  if (!place || !trial || trial->beginTime <= 0 || trial->layout.empty()) {
    if (room) DestroyStage();
    return;
  }
  if (!room) {
    room = NewObject("guajiRoom", Scene::Root());
    awaited = 2;
    Bring(1, trial->layout[0]);
    Bring(2, place->train);
  }
  if (awaited || !next.IsOver()) return;
  if (now < trial->GetEndTime()) return Strike();
  if (std::exchange(hasTalked, true)) return;
  ScriptHelp::StartCoroutine(room, {hasFought ? 1 : kRest, [this] { Talk(); }});
}

/// Who can't be made counts as come.
void CTrialGuajiStage::Bring(int slot, Id hero) {
  UnitInfo info{.allIndex = slot, .hp = 100, .maxHp = 100, .angry = 0, .isWarrior = true, .serverId = hero};
  info.warriorEntry = Template::GetWarriorNewTypeId(hero);
  info.hpInfinite = info.alwaysHide = info.isHideWing = true;
  UnitCreator::CreateUnit(std::move(info), room, [this, slot](Unit unit) {
    --awaited;
    if (!unit) return;
    unit->isNotBattleUnit = true;
    unit->InitPosAndRot(PlaceOf(slot));
    units[std::size_t(slot - 1)] = unit;
  });
}

/// They take turns.
void CTrialGuajiStage::Strike() {
  turn = 1 - turn;
  const Unit actor = units[turn], target = units[1 - turn];
  next = Timer(kLongest);
  rests = Timer(kSkillCD);
  if (!actor || !target) return;
  const int skill = Template::GetWarriorModeId(actor->serverInfo.warriorEntry) * 100 + 1;
  if (!Find<BattlePerformanceTemplate>(skill))
    return logerror(Format("BattlePerformanceTemplate[%d] is nil", skill));
  isStriking = hasFought = true;
  actor->FaceTo(target->obj->position);
  actor->CastSpell(skill);
}

std::optional<CStage::Target> CTrialGuajiStage::GetCurRoundTarget() const {
  const Unit actor = units[turn], target = units[1 - turn];
  if (!actor || !target) return {};
  const bool isClose = actor->curSkillTpl && actor->curSkillTpl->ActionType == SkillActionType::SingleMelee;
  return Target{SpotOf(target->obj), isClose ? target->GetUnitColliderSize() : 1};
}

std::optional<glm::vec3> CTrialGuajiStage::GetUnitOriPos(int slot) const {
  return slot == 1 || slot == 2 ? std::optional(PlaceOf(slot).position) : std::nullopt;
}

void CTrialGuajiStage::HitTarget(BaseUnit& unit) {
  const Unit target = units[1 - turn];
  if (&unit != units[turn].get() || !target || !unit.curSkillTpl) return;
  if (unit.curSkillTpl->HurtType == HurtType::Missle) return unit.ShotMissleWithoutDamage(target, true);
  HitEntry hit;
  hit.hurtEffectID = unit.curSkillTpl->HurtEffectID;
  target->SimulatedDamage(hit);
  PlayHurtSound();
}

void CTrialGuajiStage::PlayHurtSound() {
  if (units[turn] && units[turn]->curSkillTpl) SoundManager::Play2DSound(units[turn]->curSkillTpl->Sound);
}

void CTrialGuajiStage::OnSpellFinish(BaseUnit& unit) {
  if (&unit == units[turn].get() && std::exchange(isStriking, false))
    next = Timer(rests.IsOver() ? kRest : rests.Left());
}

void CTrialGuajiStage::Talk() {
  for (std::size_t i = 0; i < units.size() && units[i]; ++i) {
    const auto* line = ScriptHelp::AnyOf(FindAll<&CharacterChatTemplate::type>(kSays[i]));
    if (line) units[i]->hudPanel.ShowTalk(line->content);
  }
}
