// The idle fight: the heroes of the first team run through the land of their stage and fall upon whoever
// comes their way. No record tells it. The client plays it alone and only asks, after each wave, what it has
// earned.
//
// In the speed mode the main character hovers over his team and strikes down each wave at once.
#pragma once

#include <array>
#include <set>

#include "battle/gameunits/baseunit.h"
#include "lib/clock.h"

class CGuajiStage : public CStage {
 public:
  void EnterStage() override;
  void BeginStage() override;
  void DestroyStage() override;
  void Update(double now) override;
  void OnTeamChange() override;
  void OnWeaponChange() override;
  void UpdateMainHeroMode() override;
  void HideTalk() override;

  void HitTarget(BaseUnit& unit) override;
  void OnSpellFinish(BaseUnit& unit) override;
  void PlayHurtSound() override;
  void UnitDestroy(BaseUnit& unit) override;
  std::optional<glm::vec3> GetUnitOriPos(int slot) const override;
  std::optional<Target> GetCurRoundTarget() const override;

 private:
  // The team.
  void Bring(UnitInfo info, const Spot& spot, std::function<void(Unit)> come);
  void Loaded();
  void ToRun();

  // Waves.
  void SendWave();
  void WaveLoaded();
  void Approach(float way);
  Unit NextMonster() const;

  // The fight.
  void FightLoop();
  void MainHeroFightLoop();
  void Attack(Unit who);
  void WaveIsOver();
  void Say(Unit who, int kind);
  bool IsTalking() const;

  const StageTemplate* stageCfg = nullptr;
  float holdLine = 0;            ///< where monsters stop
  std::array<Spot, 10> bornPos;  ///< by slot: 1 to 6 the heroes, 7 to 9 the monsters
  Spot hover;                    ///< the main character's place in the speed mode

  std::vector<Unit> enemyUnits;  ///< also those who lie on the ground
  std::set<int> awake;           ///< slots of those who have seen the heroes
  Unit mainHero;
  std::vector<Unit> order;  ///< in which the heroes strike: as they came
  std::size_t fightIndex = 0;
  int loads = 0, waveLoads = 0;  ///< still to come

  enum { Pause, Run, Fight } status = Pause;
  Unit actor, target;  ///< who strikes, and whom
  Timer rests;         ///< before the next one strikes
  int attacks = 0;
  Timer nextWave;
  bool isMainHeroMode = false;
  bool isTempMainHeroMode = false;  ///< it begins with the main character's first strike
  bool teamChanged = false;
};
