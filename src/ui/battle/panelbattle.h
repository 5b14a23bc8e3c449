// What lies over a fight: names, health and wounds of both sides or of the boss, the round, speed and skip.
#pragma once

#include <array>

#include "ui/window.h"

class BaseUnit;

class CBattlePanel : public Window {
 public:
  /// Opens for a new fight, or begins anew if it is still there from the last one.
  void Open();
  /// The player goes home: out of sight at once. It closes when the idle fight is there.
  void OnHide();

  void OnOpen(Ref) override;
  void Update(double now) override;

  // The stage and its units tell it. Closed, it does not mind.
  void OnUpdateHpInfo();  ///< health, rage or buffs of somebody have changed
  void OnDamage(const BaseUnit& unit, std::int64_t damage);  ///< one has lost so much
  void UpdateRound(int round, int most);
  void UpdateSlider(double ownHp, double ownMax, double enemyHp, double enemyMax);
  void ShowSpeedAndSkip();  ///< the units stand ready
  /// The prologue tells its story; a tap anywhere goes on with it.
  void ShowMask(bool show) { m_wnd[10]->active = show; }

  void OnSkip();
  void OnResetGameSpeed();
  void OnClickMask();
  void OnClickSkip();  ///< the prologue
  CALLS(CBattlePanel, OnSkip, OnResetGameSpeed, OnClickMask, OnClickSkip)

 private:
  void Fresh();
  void ShowHealth(int side, double part);
  void ShowBoss();
  void ShowSpeed();

  /// What a side has lost in the running action.
  struct Wounds {
    double action = 0;
    std::int64_t damage = 0;
    double shownFor = 0;
  };
  std::array<Wounds, 2> wounds;
  bool isCanContrl = false;
  double leftTime = 0;  ///< until the player may skip
  double lastTick = 0;  ///< server time
};

inline CBattlePanel g_BattlePanel;
