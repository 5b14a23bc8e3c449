// Asks before something is spent or lost: diamonds for sweeps of a stage, a piece of equipment, or a high talent.
#pragma once

#include "ui/window.h"

class CSCostTipsPanel : public Window {
 public:
  enum Style { Nothing, PAYFORSWEEP, PAYFORSELLTIPS, FXQREMOULD };

  /// So many sweeps, for so many diamonds in all.
  void Open(int cost, int count);

  // What the window asks about when it opens next.

  void SetUiStyle(int asked) { style = asked; }
  void SetHolyStyle(int asked, Id pieceToSell) { style = asked, piece = pieceToSell; }
  void CancelStyle() { style = Nothing; }

  void Draw() override;
  void OnClickYes();
  CALLS(CSCostTipsPanel, Open, SetUiStyle, SetHolyStyle, CancelStyle, OnClickYes)

 private:
  int style = PAYFORSWEEP;
  int cost = 1, count = 1;
  Id piece = 0;
};

inline CSCostTipsPanel g_CostTipsPanel;
