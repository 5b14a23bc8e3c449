// What lies over a fight: names, health and wounds of both sides or of the boss, the round, speed and skip.
#pragma once

#include <optional>

#include "ui/window.h"

class BaseUnit;
class BaseBuff;

class CBattlePanel : public Window {
 public:
  /// Opens for a new fight, or begins anew if it is still there from the last one.
  void Open();
  void OnOpen(Ref) override;

  // The stage tells it. Closed, it does not mind.
  void OnUpdateHpInfo();                 ///< the health of both sides, or of the boss, has changed
  void UpdateRound(int round, int most);
  void ShowSpeedAndSkip();               ///< the units stand ready

  // Units tell it.
  /// One of them has lost so much.
  void OnDamage(const BaseUnit& unit, std::int64_t damage);
  /// The boss's rage has changed.
  void UpdateBossSlider(const BaseUnit& unit);
  void AddBossBuff(const BaseUnit& unit, const BaseBuff& buff);
  void UpdateBossBuff(const BaseUnit& unit, const BaseBuff& buff);  ///< it lasts longer
  void EndBossBuff(const BaseUnit& unit, const BaseBuff& buff);     ///< it has a round less

  void OnSkip();
  void OnResetGameSpeed();
  CALLS(CBattlePanel, OnSkip, OnResetGameSpeed)
};

inline CBattlePanel g_BattlePanel;
