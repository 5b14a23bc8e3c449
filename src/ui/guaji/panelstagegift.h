// Gifts for passing certain main stages.
#pragma once

#include "network/wait.h"
#include "ui/window.h"

/// All of them.
class CPanelStageGift : public Window {
 public:
  void OnOpen(Ref) override { hasGift = false; }
  void Draw() override;
  void OnClickGetPrizeType(int place);
  CALLS(CPanelStageGift, OnClickGetPrizeType)

 private:
  bool hasGift = false;  ///< as it has been drawn
};

/// The one for which the player has just fought, over the window of his victory.
class CStageGiftSummaryPanel : public Window {
 public:
  void ToOpen(int type);

  void OnOpen(Ref) override;
  void Draw() override;
  void OnClickGetPrizeType();
  void OnClickClose() override;  ///< that window as well
  CALLS(CStageGiftSummaryPanel, OnClickGetPrizeType)

 private:
  int pricetype = 0;
};

inline CPanelStageGift g_PanelStageGift;
inline CStageGiftSummaryPanel g_StageGiftSummaryPanel;
