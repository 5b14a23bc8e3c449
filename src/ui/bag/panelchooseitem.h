// Opens boxes of which the player takes one of the rewards.
#pragma once

#include "ui/amountwindow.h"

class CPanelChooseItem : public AmountWindow {
 public:
  void Open(Id box);

  void OnOpen(Ref) override;
  void Draw() override;  ///< closes with the last box

  void OnItemClicked();
  void OnShowItemTip();
  void OnClaimClicked();
  CALLS(CPanelChooseItem, Open, OnClickAdd, OnClickDec, OnClickMax, OnSliderValueChange, OnItemClicked,
        OnShowItemTip, OnClaimClicked)

 private:
  void ShowCount() override;

  Id dstEntry = 0;
};

inline CPanelChooseItem g_PanelChooseItem;
