// All about another player: his main character on the first page, then a page for each hero of his team.
#pragma once

#include "logic/playerinfo.h"
#include "ui/window.h"

class CPlayerInfoPanel : public Window {
 public:
  void OnOpen(Ref) override;

  void OnTurn(int pages);
  void OnClickMainHead() { Open(0); }
  void OnClickWarrior();
  CALLS(CPlayerInfoPanel, OnTurn, OnClickMainHead, OnClickWarrior)

 private:
  void Open(int wanted);
  void ShowMainCharacter();
  void ShowHero(const Warrior& hero);
  void ShowGodWeapon(const Warrior& hero);
  void ShowTreasure(const Warrior& hero);

  CPlayerInfoMgr player;  ///< he stays when another one's card comes
  int page = 0;
};

inline CPlayerInfoPanel g_PlayerInfoPanel;
