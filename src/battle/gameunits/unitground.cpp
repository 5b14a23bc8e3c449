// What a unit lets burn on the ground, under one side or under each victim.
#include <algorithm>

#include "battle/gameunits/baseunit.h"
#include "data/template/effecttemplate.h"
#include "host/effects.h"
#include "host/scene.h"
#include "host/scripthelp.h"

namespace {

constexpr int kMostBlows = 100;

/// The picture of a skill's ground effect, or nothing.
void LoadGround(const EffectTemplate& row, std::function<void(Ref)> loaded) {
  ScriptHelp::Load(row.assetPath, ScriptHelp::AssetLoadPriority::Middle, std::move(loaded));
}

Ref Burn(Ref asset, const Spot& spot) {
  Ref fire = Effects::Play(asset);
  Scene::SetWorldPosition(fire, spot.position);
  Scene::SetWorldRotation(fire, spot.rotation);
  return fire;
}

/// Large ones are hit at their front.
Spot Before(const Spot& spot, double size) { return size > 1 ? spot.Moved(float(size / 2)) : spot; }

}  // namespace

void BaseUnit::CreateGroundEffect(Victims victims, Hits hits, int hurtEffect, double targetSize,
                                  OnHit onHit) {
  auto finish = [this] { StageManager.Cur().OnSpellFinish(*this); };
  const BattlePerformanceTemplate* skill = curSkillTpl;
  auto* row = skill ? Find<EffectTemplate>(skill->GroundEffectID) : nullptr;
  if (!row || victims.empty() || victims[0].empty()) return finish();
  if (skill->GroundEffectType == GroundEffectType::Enemy)
    return CreateGroundEffectMulDelay(victims, hits, hurtEffect, std::move(onHit));

  Spot spot = SpotOf(victims[0][0]->obj);
  if (skill->GroundEffectType == GroundEffectType::EnemyCenter)
    spot = Before(StageManager.Cur().GetTeamCenterPos(IsOwnSlot(Slot()) ? 2 : 1), targetSize);
  else if (skill->GroundEffectType == GroundEffectType::Row)
    spot = Before(StageManager.Cur().GetTeamRowPos(victims[0][0]->Slot()), targetSize);

  LoadGround(*row, [=, this, still = StillActing()](Ref asset) {
    if (!still()) return;
    if (!asset) return finish();
    MakeOwn(Burn(asset, spot));
    const int blows = std::clamp(skill->GroundEffectHurtTimes, 0, kMostBlows);
    const bool isSum = skill->IsSumNumber > 0;
    Steps steps{skill->GroundEffectHurtDelay};
    for (int blow = 1; blow <= blows; ++blow) {
      steps.push_back([=] {
        std::size_t hit = isSum ? 0 : std::size_t(blow - 1);
        bool isReal = !isSum || blow == blows;
        if (hit >= victims.size() || victims[hit].empty()) return;
        Strike(victims, hits, hit, isReal, isReal ? hurtEffect : 0);
        if (isReal) onHit(int(hit) + 1);
      });
      steps.push_back(skill->GroundEffectHurtInterval);
    }
    steps.push_back(finish);
    ScriptHelp::StartCoroutine(obj, std::move(steps));
  });
}

/// One under each victim, one after the other.
void BaseUnit::CreateGroundEffectMulDelay(const Victims& victims, const Hits& hits, int hurtEffect,
                                          OnHit onHit) {
  auto finish = [this] { StageManager.Cur().OnSpellFinish(*this); };
  const BattlePerformanceTemplate& skill = *curSkillTpl;
  LoadGround(*Find<EffectTemplate>(skill.GroundEffectID), [=, this, &skill,
                                                           still = StillActing()](Ref asset) {
    if (!still()) return;
    if (!asset) return finish();
    const std::size_t count = victims[0].size();
    auto left = std::make_shared<std::size_t>(count);
    auto done = [=] {
      if (--*left == 0) onHit(1);
    };
    for (std::size_t i = 0; i < count; ++i) {
      std::vector<HitEntry> infos;  // what every hit does to him
      for (const auto& hit : hits)
        if (i < hit.size()) infos.push_back(hit[i]), infos.back().hurtEffectID = hurtEffect;
      Later(double(i) * skill.GroundEffectPlayInterval, [=, &skill, victim = victims[0][i]] {
        victim->CreateGroundEffectInterVal(asset, skill, infos, done);
      });
    }
    Later(double(count) * skill.GroundEffectPlayInterval + skill.GroundEffectHurtDelay +
              skill.GroundEffectHurtInterval * std::clamp(skill.GroundEffectHurtTimes, 0, kMostBlows) + 0.2,
          finish);
  });
}

/// One burns under this unit.
void BaseUnit::CreateGroundEffectInterVal(Ref asset, const BattlePerformanceTemplate& skill,
                                          std::vector<HitEntry> infos, std::function<void()> done) {
  if (IsDead()) return;
  MakeOwn(Burn(asset, Before(SpotOf(obj), GetUnitColliderSize())));
  Steps steps{skill.GroundEffectHurtDelay};
  for (const HitEntry& info : infos) {
    steps.push_back([=, this] {
      GetDamage(info);
      StageManager.Cur().PlayHurtSound();
    });
    steps.push_back(skill.GroundEffectHurtInterval);
  }
  steps.push_back(std::move(done));
  ScriptHelp::StartCoroutine(obj, std::move(steps));
}

void BaseUnit::CreateGroundEffectWithoutDamage(double targetSize, bool reportFinish) {
  auto finish = [=, this] {
    if (reportFinish) StageManager.Cur().OnSpellFinish(*this);
  };
  if (!curSkillTpl) return;
  auto* row = Find<EffectTemplate>(curSkillTpl->GroundEffectID);
  if (!row) log(curSkillTpl->GroundEffectID ? "not effectTpl" : "groundeffectid is 0");
  if (!row || curSkillTpl->GroundEffectType == GroundEffectType::Enemy) {
    // Nothing burns. Who strikes with his own hands tells of his end by himself.
    if (curSkillTpl->HurtType != HurtType::Immediately) finish();
    return;
  }
  if (curSkillTpl->GroundEffectType != GroundEffectType::EnemyCenter) return finish();
  Spot spot = Before(StageManager.Cur().GetTeamCenterPos(Slot() > 6 ? 1 : 2), targetSize);
  LoadGround(*row, [=, this, still = StillActing()](Ref asset) {
    if (!still()) return;
    if (asset) MakeOwn(Burn(asset, spot));
    finish();
  });
}
