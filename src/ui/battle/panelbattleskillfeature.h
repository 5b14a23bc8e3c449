// Two who do a skill together, close up.
#pragma once

#include "ui/window.h"

class CBattleSkillFeaturePanel : public Window {
 public:
  /// The units with these ids, for so many seconds.
  void OpenWithData(Id left, Id right, double seconds);
  void OnOpen(Ref wnd) override;

 private:
  Id casters[2] = {};
  double seconds = 0;
};

inline CBattleSkillFeaturePanel g_BattleSkillFeaturePanel;
