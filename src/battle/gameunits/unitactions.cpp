// How a unit casts: it turns, plays the skill, dashes there and back, and tells the stage when it hits and
// when it is over.
#include <algorithm>

#include "battle/gameunits/baseunit.h"
#include "host/scene.h"
#include "host/scripthelp.h"
#include "host/unit.h"
#include "lib/text.h"
#include "ui/guide/panelguide.h"

void BaseUnit::CastSpell(int skill) {
  auto* row = Find<BattlePerformanceTemplate>(skill);
  if (!row) return log("can not find template which skillEntry is " + std::to_string(skill));
  curSkillTpl = row;
  if (IsOwnSlot(Slot()) || IsMainHero()) g_PanelGuide.OnTrigger(GuideRepStep::SKILLCAST);
  if (row->ADelayTime > 0) Later(row->ADelayTime, [this] { OnSpellStart(); });
  else OnSpellStart();
}

void BaseUnit::OnSpellStart() {
  if (!curSkillTpl) return;
  isSpellProcessing = true;
  const BattlePerformanceTemplate& skill = *curSkillTpl;
  CStage& stage = StageManager.Cur();
  const bool isTogether = stage.IsHetiCasting();
  const glm::vec3 from = WorldPosition(obj);
  std::optional<glm::vec3> faces, destination;
  if (isTogether) {
    faces = destination = stage.GetHetiDestPosition(Slot());
  } else if (std::optional<CStage::Target> target = stage.GetCurRoundTarget()) {
    faces = target->spot.position + target->spot.Forward();
    glm::vec3 way = target->spot.position - from;
    float length = glm::length(way);
    destination = length > 0 ? target->spot.position - way / length * float(target->distance) : from;
  }
  if (skill.IsTurn == 1 && faces) FaceTo(*faces);

  // A missile or a fire on the ground is sent once, however often it hits. A sum comes in as many blows as
  // the skill has, all else in as many as the record tells.
  int hits = skill.HurtType != HurtType::Immediately ? 1
             : skill.IsSumNumber > 0                 ? skill.IsSumNumber
                                                     : stage.GetHitCount();
  nativeInfo().CallSpell(skill.SpellName, std::clamp(hits, 1, 100));
  DoBuffAnimation(skill.SpellName);
  if (!isTogether && !skill.Word.empty() && skill.Word != "0") hudPanel.ShowSkillName(skill.Word);
  if (skill.ActionType != SkillActionType::DontMove && destination) PlayHitAndBack(*destination);
}

void BaseUnit::PlayHitAndBack(glm::vec3 destination) {
  const BattlePerformanceTemplate& skill = *curSkillTpl;
  auto move = [this](double after, std::optional<glm::vec3> to, double seconds) {
    if (to)
      Later(after, [=, this] {
        if (!IsDead()) MoveTo(*to, seconds);
      });
  };
  move(skill.MoveTimePoint, destination, skill.MoveTimeLength);
  move(skill.BackTimePoint, StageManager.Cur().GetUnitOriPos(Slot()), skill.BackTimeLength);
}

void BaseUnit::MoveStart(std::string distanceAndTime) {
  std::vector<std::string> parts = Split(distanceAndTime, ";");
  if (parts.size() < 2) return;
  MoveTo(WorldPosition(obj) - Scene::Forward(obj) * float(GLToNumber(parts[0])), GLToNumber(parts[1]));
}

void BaseUnit::MoveBack(std::string time) {
  if (auto origin = StageManager.Cur().GetUnitOriPos(Slot())) MoveTo(*origin, GLToNumber(time));
}

void BaseUnit::HitTarget() { StageManager.Cur().HitTarget(*this); }

void BaseUnit::CastEnd() {
  isSpellProcessing = false;
  if (curSkillTpl) {
    if (curSkillTpl->IsTurn == 1) Scene::SetWorldRotation(obj, initSpot.rotation);
    if (curSkillTpl->HurtType == HurtType::Immediately) StageManager.Cur().OnSpellFinish(*this);
  }
  if (!buffAction.empty() && !IsDead()) PlayAnimation(buffAction);
}

void BaseUnit::BackgroundChange(std::string seconds) {
  StageManager.Cur().BackgroundChange(GLToNumber(seconds));
}

/// For what comes later: whether it lives, and has not been stopped since.
std::function<bool()> BaseUnit::StillActing() const {
  return [this, root = obj, before = timesStopped] { return root && !IsDead() && timesStopped == before; };
}

void BaseUnit::StopActing() {
  ++timesStopped;
  ScriptHelp::StopAllCoroutines(obj);
  nativeInfo().StopEvents();
  isSpellProcessing = false;
}

void BaseUnit::Strike(const Victims& victims, const Hits& hits, std::size_t hit, bool real, int hurtEffect) {
  if (hit >= victims.size() || victims[hit].empty()) return;
  for (std::size_t i = 0; i < victims[hit].size(); ++i) {
    HitEntry entry = hits[hit][i];
    if (hurtEffect) entry.hurtEffectID = hurtEffect;
    real ? victims[hit][i]->GetDamage(entry) : victims[hit][i]->SimulatedDamage(entry);
  }
  StageManager.Cur().PlayHurtSound();
}
