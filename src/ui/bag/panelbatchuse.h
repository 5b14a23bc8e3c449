// Uses many of an item at one go.
#pragma once

#include "ui/amountwindow.h"

class CBatchUsePanel : public AmountWindow {
 public:
  void OpenUsePanel(Id item);

  void OnOpen(Ref) override { ChooseAll(); }
  void Draw() override;  ///< closes with the last one

  void OnClickUse();
  CALLS(CBatchUsePanel, OpenUsePanel, OnClickAdd, OnClickDec, OnClickMax, OnSliderValueChange, OnClickUse)

 private:
  void ShowCount() override;
  void ChooseAll();

  Id idItem = 0;
};

inline CBatchUsePanel g_BatchUsePanel;
