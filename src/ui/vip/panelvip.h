// The VIP window: how far the player is, and for each level what it grants and the gift that it may buy once.
#pragma once

#include "ui/window.h"

class CPanelVip : public Window {
 public:
  void OnOpen(Ref) override;
  void OnClose() override;
  void OnClickClose() override;
  void Draw() override;

  void OnTurn(int pages);  ///< to the next level, or back
  void OnSwipe();
  void OnGift();
  void OnDisableGift();
  void OnCharge();
  CALLS(CPanelVip, OnTurn, OnSwipe, OnGift, OnDisableGift, OnCharge)

  /// The next time it opens on the page of that level, not on the player's own.
  static void OpenNextOn(int level);

 private:
  void ShowPage();

  int level = 1;  ///< whose page shows
  bool coversCharge = false;
};

inline CPanelVip g_PanelVip;

/// Tells how near the next level is, wherever a window has these.
struct VipProgress {
  Ref level;   ///< his own
  Ref ahead;   ///< shows while score is missing
  Ref needed;  ///< the score that is missing
  Ref bar, text;
  Ref highest = {};  ///< shows on the highest level
  void Show() const;
};
