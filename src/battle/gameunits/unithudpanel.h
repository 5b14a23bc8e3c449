// What shows over a unit's head: the layout UnitHud.
#pragma once

#include <string_view>

#include "host/object.h"

class BaseUnit;
struct UnitInfo;

/// Rage, 0 to 8, as it fills two bars.
struct RageBars {
  explicit RageBars(const UnitInfo& info);
  double first, second;
  bool isFull;
};

class UnitHudPanel {
 public:
  /// The host has made it for this unit.
  void Init(Ref hud, const BaseUnit& unit);
  /// Its health or rage has changed.
  void UpdateInfo(const BaseUnit& unit);
  void UpdateBuffs(const BaseUnit& unit);
  void Show(bool show);
  /// What it casts, for a moment.
  void ShowSkillName(std::string_view name);
  /// It says something, with its voice if there is one, until it is told to be silent.
  void ShowTalk(std::string_view text, int sound = 0);
  void HideTalk();
  bool IsTalking() const;
  /// Of a figure of the home: there is something to do at it.
  void UpdateNPCInfo(bool red);

 private:
  Ref obj;
  bool isShown = true;  ///< also before there is anything to show
};
