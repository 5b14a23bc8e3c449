// What a unit throws. The time of its blows counts from when the missile's picture is there.
#include <algorithm>

#include "battle/gameunits/baseunit.h"
#include "battle/gameunits/effectcreator.h"
#include "data/template/missileavatartemplate.h"
#include "host/effects.h"
#include "host/scene.h"
#include "host/scripthelp.h"

/// The missile of a skill.
struct BaseUnit::Missile {
  std::string path;
  std::string launchBone;
  int explosion = 0;
  std::string explosionBone;
  double speed;
  int blows;
  double between;  ///< seconds
  bool isSum;      ///< all damage lands with the last blow

  double FlightTo(glm::vec3 aim, Ref flying) const {
    return glm::distance(WorldPosition(flying), aim) / speed;
  }
  void BurstOn(BaseUnit& unit) const {
    if (explosion) unit.PlayHurtEffect(explosion, explosionBone);
  }
};

namespace {

void FlyTo(Ref missile, glm::vec3 aim, double seconds) {
  Scene::LookAt(missile, aim);
  Scene::MoveTo(missile, aim, seconds);
}

}  // namespace

std::optional<BaseUnit::Missile> BaseUnit::MissileOf() const {
  if (!curSkillTpl) return {};
  const BattlePerformanceTemplate& skill = *curSkillTpl;
  auto [id, bone] = IdAndBone(skill.MissileID);
  auto* row = Find<MissileAvatarTemplate>(id);
  if (!row) return {};
  auto [explosion, explosionBone] = IdAndBone(skill.ExplosionEffectID);
  double between = skill.ExplosionEffectHurtInterval > 0 ? skill.ExplosionEffectHurtInterval : 0.1;
  return Missile{row->assetPath,
                 bone,
                 explosion,
                 explosionBone,
                 std::max(skill.MissileSpeed, 0.1),
                 skill.ExplosionEffectHurtTimes,
                 between,
                 skill.IsSumNumber > 0};
}

glm::vec3 BaseUnit::LaunchPoint(const Missile& missile) const {
  Ref bone = missile.launchBone.empty() ? Ref() : FindChild(obj, missile.launchBone);
  return WorldPosition(bone ? bone : obj);
}

glm::vec3 BaseUnit::AimPoint() const {
  Ref point = FindChild(obj, "target_point");
  double size = GetUnitColliderSize();
  return WorldPosition(point ? point : obj) + Scene::Forward(obj) * float(size > 1 ? size / 2 : 0);
}

/// Calls back with the missile once it stands where it starts, and with nothing when it can't be had. Who has
/// died meanwhile throws nothing.
void BaseUnit::LoadMissile(const Missile& missile, glm::vec3 aim, std::function<void(Ref)> whenThere) {
  ScriptHelp::Load(missile.path, ScriptHelp::AssetLoadPriority::Middle,
                   [=, this, still = StillActing()](Ref asset) {
                     if (!still()) return;
                     if (!asset) return whenThere({});
                     Ref flying = Effects::Play(asset);
                     Scene::SetWorldPosition(flying, LaunchPoint(missile));
                     Scene::LookAt(flying, aim);
                     MakeOwn(flying);
                     whenThere(flying);
                   });
}

/// One flies to somebody and bursts there; then these steps follow. Without a missile only the last one does.
void BaseUnit::Throw(const Missile& missile, const Unit& target, Steps steps) {
  const glm::vec3 aim = target->AimPoint();
  LoadMissile(missile, aim, [=, this](Ref flying) {
    if (!flying) return std::get<std::function<void()>>(steps.back())();
    const double flight = missile.FlightTo(aim, flying);
    FlyTo(flying, aim, flight);
    Steps all{flight, [=] {
                Destroy(flying);
                missile.BurstOn(*target);
              }};
    all.insert(all.end(), steps.begin(), steps.end());
    ScriptHelp::StartCoroutine(obj, std::move(all));
  });
}

void BaseUnit::ShotMissle(Unit mainTarget, Victims victims, Hits hits, OnHit onHit) {
  std::optional<Missile> missile = MissileOf();
  if (!mainTarget || !missile) return StageManager.Cur().OnSpellFinish(*this);
  Steps steps;
  const int blows = std::clamp(missile->blows, 1, 100);
  for (int blow = 1; blow <= blows; ++blow) {
    // A sum strikes the same victims again and again, and hurts with the last blow.
    std::size_t hit = missile->isSum ? 0 : std::size_t(blow - 1);
    bool real = !missile->isSum || blow == blows;
    steps.push_back([=] { Strike(victims, hits, hit, real); });
    steps.push_back(missile->between);
  }
  steps.push_back([=] { onHit(1); });
  steps.push_back([this] { StageManager.Cur().OnSpellFinish(*this); });
  Throw(*missile, mainTarget, std::move(steps));
}

void BaseUnit::ShotMissleSingle(Victims victims, Hits hits, OnHit onHit) {
  std::optional<Missile> missile = MissileOf();
  const bool hasVictims = !victims.empty() && !victims[0].empty();
  if (!hasVictims) logerror("Don't have victim unit!");
  if (!hasVictims || !missile) return StageManager.Cur().OnSpellFinish(*this);
  auto left = std::make_shared<std::size_t>(victims[0].size());
  auto done = [=, this] {
    if (--*left) return;
    onHit(1);
    StageManager.Cur().OnSpellFinish(*this);
  };
  for (std::size_t i = 0; i < victims[0].size(); ++i)
    Throw(*missile, victims[0][i],
          {[=] { Strike({{victims[0][i]}}, {{hits[0][i]}}, 0, true); }, missile->between, done});
}

void BaseUnit::ShotChainMissle(Unit mainTarget, Victims victims, Hits hits, OnHit onHit) {
  constexpr double kRest = 0.1;  // at each victim
  std::optional<Missile> missile = MissileOf();
  if (!mainTarget || !missile || victims.empty()) return StageManager.Cur().OnSpellFinish(*this);
  std::vector<std::pair<Unit, HitEntry>> chain;
  for (std::size_t i = 0; i < victims[0].size(); ++i) chain.emplace_back(victims[0][i], hits[0][i]);
  std::ranges::stable_sort(chain, {}, [](const auto& link) { return link.first->Slot(); });

  const glm::vec3 aim = mainTarget->AimPoint();
  LoadMissile(*missile, aim, [=, this](Ref flying) {
    if (!flying) return StageManager.Cur().OnSpellFinish(*this);
    const double flight = missile->FlightTo(aim, flying);
    Steps steps;
    for (const auto& [victim, entry] : chain) {
      auto fly = [=] {
        Ref point = FindChild(victim->obj, "target_point");
        if (victim->obj) FlyTo(flying, WorldPosition(point ? point : victim->obj), flight);
      };
      auto strike = [=] {
        if (!victim->obj) return;
        missile->BurstOn(*victim);
        Strike({{victim}}, {{entry}}, 0, true);
      };
      steps.insert(steps.end(), {fly, flight, strike, kRest});
    }
    steps.push_back([=, this] {
      onHit(1);
      Destroy(flying);
      StageManager.Cur().OnSpellFinish(*this);
    });
    ScriptHelp::StartCoroutine(obj, std::move(steps));
  });
}

void BaseUnit::ShotMissleWithoutDamage(Unit mainTarget, bool reportFinish) {
  auto finish = [=, this] {
    if (reportFinish) StageManager.Cur().OnSpellFinish(*this);
  };
  std::optional<Missile> missile = MissileOf();
  if (!missile) log("dont have missleInfo");
  if (!mainTarget || !missile) return finish();
  Throw(*missile, mainTarget,
        {[=] { Strike({{mainTarget}}, {{HitEntry{}}}, 0, false); }, missile->between, finish});
}
