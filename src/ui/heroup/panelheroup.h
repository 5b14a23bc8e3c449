// Raises a hero: his level, his breaks and his destiny, each on a tab of its own.
#pragma once

#include "data/datadef.h"
#include "logic/warrior.h"
#include "ui/cost.h"
#include "ui/window.h"

struct StepUp;

class CPanelHeroUp : public Window {
 public:
  enum Tab { Upgrade = 1, Lproduct, Breakthrough, Destiny, Rune, Weapon };

  WarriorPtr roleCard;  ///< who is raised

  /// With the arrows the player goes on to the others who are where this one is.
  void ToShow(Id hero, HeroType::Type where, Tab tab = Upgrade);
  /// For links: a hero of the main team.
  void OpenOfSuperLinik(Tab tab, Id hero) { ToShow(hero, HeroType::MainHero, tab); }

  void OnOpen(Ref wnd) override;
  void OnClose() override { roleCard.reset(); }
  void OnHeroes() override;
  void OnPlayerInfo() override { OnHeroes(); }
  void OnLevelUp() override { OnHeroes(); }

  void OnToggleByIndex(int tab);
  void ToNext() { Turn(1); }
  void ToLast() { Turn(-1); }
  void OnClickBattelOrRest();
  void OnClickMatrial(int place);

  void UpLevelOnce();
  void UpLevelMore();
  void OnClickLevelHeroChange();
  void OnClickBreak();
  void OnClickDestinyUp();
  CALLS(CPanelHeroUp, OnToggleByIndex, ToNext, ToLast, OnClickBattelOrRest, OnClickMatrial, UpLevelOnce,
        UpLevelMore, OnClickLevelHeroChange, OnClickBreak, OnClickDestinyUp)

  // The server has agreed, and the hero's new record is there.

  void LevelUpReturn() { FreshFightInc(); }
  void WarriorChangeReturn();
  void OnClickBreakBack();
  void OnClickDestinyUpBack() { FreshFightInc(); }

 private:
  void SetHero(Id hero);
  void Turn(int by);
  void FreshFightInc();

  void Draw();
  void RefreshPublicInfo();
  void DrawLevel();
  void DrawBreak();
  void DrawDestiny();
  void ShowStep(StepUp step);
  /// There is no next step.
  void ShowTop(const PropertyPairs& attributes, const std::string& first, const std::string& second);
  struct ActionText {
    std::string caption, call;
    std::string levelMissing;  ///< in place of the price
    std::string talent;
  };
  void ShowAction(const ActionText& action, std::int64_t gold, const Cost& cost);

  Cost LevelCost() const;
  Cost BreakCost() const;
  Cost DestinyCost() const;
  int LevelsAtOnce() const;

  Id roleEntry = 0;
  HeroType::Type herotype = HeroType::MainHero;
  Tab WindowType = Upgrade;
  double oldBattle = 0;  // his fight power when it was last told
};

inline CPanelHeroUp g_PanelHeroUp;
