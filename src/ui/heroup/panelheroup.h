// Raises a hero: his level, his card, his breaks, his destiny, his runes and his god weapon, each on a page
// of its own.
#pragma once

#include "data/datadef.h"
#include "logic/warrior.h"
#include "network/told.h"
#include "ui/page.h"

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
  void Draw() override;

  void ToNext() { Turn(1); }
  void ToLast() { Turn(-1); }
  void OnClickBattelOrRest();
  void OnClickDetail();
  void OnClickWarriorMech();
  CALLS(CPanelHeroUp, OpenOfSuperLinik, ToNext, ToLast, OnClickBattelOrRest, OnClickDetail,
        OnClickWarriorMech)

  // For its pages.

  /// When the request has been answered the player sees how much stronger the hero is. The effect plays
  /// beside him.
  Request& TellPower(Request& raising, int effect = 0);
  /// He has become another card, under another id. He had that power before.
  void OnAdvanced(Id before, std::int64_t power, Id now);
  /// What shows above the page, but for the parts whose room it needs, or which it shows by itself.
  void ShowAbove(std::initializer_list<std::string_view> leftOut);

 private:
  void SetHero(Id hero);
  void Turn(int by);
  void DrawMech();

  Id roleEntry = 0;
  HeroType::Type herotype = HeroType::MainHero;
  Tab firstTab = Upgrade;
  std::string LastPanelName;
  Told<std::int64_t> power;  // his own
  bool hasMechModel = false;
};

inline CPanelHeroUp g_PanelHeroUp;

/// A page of it, which draws the hero that the window shows.
class HeroPage : public Page {
 public:
  void Draw() final {
    const WarriorPtr hero = g_PanelHeroUp.roleCard;
    if (!hero) return;
    g_PanelHeroUp.ShowAbove({});
    DrawHero(*hero);
  }
  bool HasDot() const final { return g_PanelHeroUp.roleCard && CanRaise(*g_PanelHeroUp.roleCard); }

 private:
  virtual void DrawHero(const Warrior& hero) = 0;
  virtual bool CanRaise(const Warrior& hero) const = 0;
};
