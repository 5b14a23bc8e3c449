// Raises a hero: his level, his card, his breaks, his destiny, his runes and his god weapon, each on a tab of
// its own.
#pragma once

#include "data/datadef.h"
#include "logic/warrior.h"
#include "network/wait.h"
#include "ui/cost.h"
#include "ui/window.h"

struct StepUp;

class CPanelHeroUp : public Window {
 public:
  enum Tab { Upgrade = 1, Lproduct, Breakthrough, Destiny, Rune, Weapon };

  WarriorPtr roleCard;  ///< who is raised

  /// With the arrows the player goes on to the others who are where this one is.
  void ToShow(Id hero, HeroType::Type where, Tab tab = Upgrade);
  /// For links: a hero of the main team, or his mech. Without a tab it is the first.
  void OpenOfSuperLinik(int tab, Id hero, bool toMech = false);

  /// The window that shows when this one is closed, from now on, whoever opens it.
  void SetLastPanel(std::string window) { LastPanelName = std::move(window); }

  void OnOpen(Ref wnd) override;
  void OnClose() override { roleCard.reset(); }
  void OnClickClose() override;
  void OnHeroes() override;
  void OnPlayerInfo() override { OnHeroes(); }
  void OnLevelUp() override { OnHeroes(); }

  void OnToggleByIndex(int tab);
  void ToNext() { Turn(1); }
  void ToLast() { Turn(-1); }
  void OnClickBattelOrRest();
  void OnClickDetail();
  void OnClickWarriorMech();
  void OnClickMatrial(int place);

  void UpLevelOnce();
  void UpLevelMore();
  void OnClickLevelHeroChange();
  void OnClickBreak();
  void OnClickQuality();
  void CloseQulity();  ///< back to the breaks
  void OnOpenPassiveSkillTip(int card, int skill);
  void OnHidePassiveSkillTip();
  void OnClickDestinyUp();

  // His runes: see runepage.cpp.

  void ClickWearRuneItem(int place);  ///< from 1
  void ClickBagItem();
  void ClickOneKeyEquip();
  void ClickOneKeyDown();
  void ClickDecompose();
  void ClickGetRune();

  // His god weapon: see weaponpage.cpp.

  void OnClickWeaponActive();
  void OnClickWeaponEnc();
  void OnClickWeaponSceneBox();
  void OnClickBtnImpress(int mark);  ///< from 1
  CALLS(CPanelHeroUp, OpenOfSuperLinik, OnToggleByIndex, ToNext, ToLast, OnClickBattelOrRest, OnClickDetail,
        OnClickWarriorMech, OnClickMatrial, UpLevelOnce, UpLevelMore, OnClickLevelHeroChange, OnClickBreak,
        OnClickQuality, CloseQulity, OnOpenPassiveSkillTip, OnHidePassiveSkillTip, OnClickDestinyUp,
        ClickWearRuneItem, ClickBagItem, ClickOneKeyEquip, ClickOneKeyDown, ClickDecompose, ClickGetRune,
        OnClickWeaponActive, OnClickWeaponEnc, OnClickWeaponSceneBox, OnClickBtnImpress)

  // The server has agreed, and the hero's new record is there.

  void LevelUpReturn();
  void WarriorChangeReturn();
  void OnClickBreakBack();
  /// A hero has become the next card of his character, under a new id.
  void OnClickQualityBack(Id before, Id now);
  void OnClickDestinyUpBack();
  void FreshRuneMode(bool fromTop = false);  ///< other runes are worn, or they are better
  void OnMechReturn();  ///< the same of mechs, whose windows tell how much stronger they are
  void OnWeaponActiveReturn();
  void OnClickWeaponEncReturn(bool looksTheSame = false);

 private:
  void SetHero(Id hero);
  void Turn(int by);
  void FreshFightInc();
  void LoadEffect(int effect);  ///< plays beside him

  void Draw();
  void RefreshPublicInfo();
  void DrawMech();
  void DrawLevel();
  void DrawQuality();
  void DrawPreviews();
  void DrawBreak();
  void DrawDestiny();
  void DrawRunes(Ref page);
  void DrawWeapon(Ref page);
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
  Cost QualityCost() const;
  Cost BreakCost() const;
  /// Cards of heroes are paid with other heroes who are free.
  void AddMaterials(Cost& cost, const Items& items, const char* missing) const;
  Cost DestinyCost() const;
  int LevelsAtOnce() const;
  Items WeaponItems() const;  ///< for which his god weapon is activated, or gets its next level
  bool PayWeapon() const;

  Id roleEntry = 0;
  HeroType::Type herotype = HeroType::MainHero;
  Tab WindowType = Upgrade;
  Id breaking = 0;  // who is told of next; the player may look at another one by then
  Wait advancing;  // until the player has seen what his hero has become
  std::string LastPanelName;
  Id previewed = 0;  // whose cards of now and next stand in their boxes
  int mechModel = 0;  // the one that stands beside him
  double oldBattle = 0;  // his fight power when it was last told
  Wait changingRunes;
  Wait changingWeapon;  // until the player has seen what he has activated
  Id activated = 0;  // whose god weapon that is
  std::string shownWeapon;  // its look, which is not loaded twice
};

inline CPanelHeroUp g_PanelHeroUp;
