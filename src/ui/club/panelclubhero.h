// A game of dice: six are thrown, those that show no hero as often again as he likes, and the heroes on top
// are paid for.
#pragma once

#include "network/wait.h"
#include "ui/window.h"

class CPanelClubHero : public Window {
 public:
  void OnOpen(Ref) override;
  void Draw() override;
  void OnClickClose() override;
  bool CanLeave() const override { return !throwing; }

  void OnClickRoll();
  void OnClickRollAgain();
  void OnClickRollPrize();
  void OnOpenRule(bool show);
  CALLS(CPanelClubHero, OnClickRoll, OnClickRollAgain, OnClickRollPrize, OnOpenRule)

 private:
  void ShowCounters();
  void ShowTable();
  void Throw(bool isFirst);  ///< the answer is there, and the dice roll

  Ref hero;       ///< who throws
  Wait throwing;  ///< from the request until the dice lie
};

inline CPanelClubHero g_PanelClubHero;
