// What shows over a unit's head: the layout UnitHud.
#pragma once

#include "host/object.h"

class BaseUnit;

class UnitHudPanel {
 public:
  /// The host has made it for this unit.
  void Init(Ref hud, const BaseUnit& unit);
  /// Its health or rage has changed.
  void UpdateInfo(const BaseUnit& unit);
  void Show(bool show);
  /// What it casts, for a moment.
  void ShowSkillName(std::string_view name);
  void ShowTalk(std::string_view text);
  void HideTalk();
  bool IsTalking() const;

 private:
  Ref obj;
  bool isShown = true;  ///< also before there is anything to show
};
