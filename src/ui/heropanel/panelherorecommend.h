// Line-ups that go well together, by faction. Each can be watched in a fight.
#pragma once

#include "data/datadef.h"
#include "ui/window.h"

class CHeroRecommendPanel : public Window {
 public:
  void OnOpen(Ref) override { heroType = 0; }
  void OnReopen() override {}  ///< the faction stays

  void OnToggleIndex(int faction);
  void OnClickBattle();
  void OnClickHeroItem(Id card);
  CALLS(CHeroRecommendPanel, OnToggleIndex, OnClickBattle, OnClickHeroItem)

 private:
  int heroType = 0;  ///< the faction that shows
};

inline CHeroRecommendPanel g_HeroRecommendPanel;
