// A hero with all that makes him strong: one of the player's, or a card that he may not have. His own heroes
// go into the main team and out of their teams here.
#pragma once

#include "data/datadef.h"
#include "logic/warrior.h"
#include "ui/window.h"

class CHeroAttPanel : public Window {
 public:
  /// A hero by his id, or a card by its own. With his place in the bag, from 1, the arrows go on to the
  /// others there, and he can be raised. Who is only looked at has no arrows and can't be put into a team.
  void ToShow(Id hero, std::optional<int> place = {}, std::optional<int> where = {}, bool isLookedAt = false);

  void OnOpen(Ref wnd) override;
  void OnClose() override { roleCard.reset(); }
  void Draw() override;

  void OnTeamStatus();
  void ToNext() { Turn(1); }
  void ToLast() { Turn(-1); }
  void OnCultivate();
  void OnClickGain();
  void OnClickHeroItem(Id card);  ///< of a bond
  void OnClickLook();             ///< all levels of a bond
  void CloseFatePanel();
  CALLS(CHeroAttPanel, ToShow, OnTeamStatus, ToNext, ToLast, OnCultivate, OnClickGain, OnClickHeroItem,
        OnClickLook, CloseFatePanel)

 private:
  void SetHero(Id hero);
  void Turn(int by);

  void ShowModels();
  void ShowButtons();
  void ShowAttributes();
  void ShowSkills();
  void ShowBonds();
  void ShowRunes();

  Id roleEntry = 0;
  std::optional<int> roleIndex;
  std::optional<int> herotype;  // a HeroType
  bool isLookedAt = false;
  WarriorPtr roleCard;
  bool isOwned = false;
  int bondGroup = 0;  // whose levels show, 0 for none
};

inline CHeroAttPanel g_HeroAttPanel;
