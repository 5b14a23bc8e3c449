// The day's investment: once a day each member gives to one industry, and what all have given opens boxes for
// who has.
#pragma once

#include "network/wait.h"
#include "ui/window.h"

class CPanelClubIndustry : public Window {
 public:
  void OnOpen(Ref) override;
  void Draw() override;

  void InvestIT() { Invest(1); }
  void InvestService() { Invest(2); }
  void InvestLand() { Invest(3); }
  /// Opens a box, or shows what is in it.
  void OnClickBox(int box);
  void ClosePrizePanel();
  CALLS(CPanelClubIndustry, InvestIT, InvestService, InvestLand, OnClickBox, ClosePrizePanel)

 private:
  void Invest(int industry);
  Wait asking;
};

inline CPanelClubIndustry g_PanelClubIndustry;
