// The supreme lottery: a marker walks around a board of prizes, and boxes reward the plays of a month.
#pragma once

#include "lib/json.h"
#include "network/wait.h"
#include "ui/window.h"

class CPanelLottery : public Window {
 public:
  /// There are notices to read.
  void ShowNotices();
  /// The event has ended.
  void TellOver();

  void OnOpen(Ref) override;
  void OnReopen() override {}
  void Draw() override;
  void OnClose() override { EndWalk(); }
  void OnClickClose() override;
  bool CanLeave() const override { return !isWalking; }

  void OnClickPlay();
  /// Opens a box, or shows what is in it.
  void OnClickGiftBox(int pos);
  void OnHidePrizePanel();
  CALLS(CPanelLottery, OnClickPlay, OnClickGiftBox, OnHidePrizePanel)

 private:
  void PutMarker(int cell);
  void Walk(Ref from, int cell);
  void EndWalk();

  Wait busy;
  bool isWalking = false;  ///< the marker
};

inline CPanelLottery g_PanelLottery;
