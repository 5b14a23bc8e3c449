// A hero trains: he spars with the master of the place for as long as the player has sent him. Nobody is hurt,
// and the server knows nothing of it. Whoever has finished stands there and talks until his reward is taken.
#pragma once

#include <array>

#include "battle/gameunits/baseunit.h"
#include "lib/clock.h"

class CTrialGuajiStage : public CStage {
 public:
  explicit CTrialGuajiStage(int stage) : stage(stage) {}

  void EnterStage() override;
  void BeginStage() override;
  void DestroyStage() override;
  void Update(double now) override;

  void HitTarget(BaseUnit& unit) override;
  void OnSpellFinish(BaseUnit& unit) override;
  void PlayHurtSound() override;
  std::optional<glm::vec3> GetUnitOriPos(int slot) const override;
  std::optional<Target> GetCurRoundTarget() const override;

 private:
  void Bring(int slot, Id hero);
  void Strike();
  void Talk();

  const int stage;
  std::array<Unit, 2> units;  ///< the player's hero and the master
  int awaited = 0;            ///< still to come
  std::size_t turn = 1;       ///< of whom strikes, or has struck last
  bool isStriking = false, hasFought = false, hasTalked = false;
  Timer next;   ///< when the other one strikes
  Timer rests;  ///< before that
};
