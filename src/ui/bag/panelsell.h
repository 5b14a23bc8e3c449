// Sells an item for gold, as many as the player wants, or a piece of equipment.
#pragma once

#include "ui/amountwindow.h"

class CPanelSell : public AmountWindow {
 public:
  void OpenSellItem(Id item);
  void OpenSellEquip(Id piece);

  void OnOpen(Ref) override { count = isPiece ? 0 : 1; }
  void Draw() override;  ///< closes with the last one

  void OnClickSellItem();
  CALLS(CPanelSell, OpenSellItem, OpenSellEquip, OnClickAdd, OnClickDec, OnClickMax, OnClickSellItem)

 private:
  void ShowCount() override;

  bool isPiece = false;
  Id key = 0;    ///< of the item, or the piece's own
  Id entry = 0;  ///< by which both are looked up
  std::int64_t price = 0;
  Wait selling;
};

inline CPanelSell g_PanelSell;
