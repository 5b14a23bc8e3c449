// Pours the souls of heroes into the main character: what the offered set asks for, who lies in its slots,
// and what has been gained so far.
#pragma once

#include "network/wait.h"
#include "ui/window.h"

class CPanelFixsoul : public Window {
 public:
  void OnOpen(Ref) override { isPouring = false; }
  void Draw() override;

  void OnClickItem(int slot);  ///< from 1
  void OnClickFresh();
  void OnClickChoose();
  void OnClickConfirm();  ///< fills the slots as the player has chosen
  void OnClickFixsoul();
  CALLS(CPanelFixsoul, OnClickItem, OnClickFresh, OnClickChoose, OnClickConfirm, OnClickFixsoul)

  /// The player has chosen who comes into that slot.
  void Place(int slot, Id hero);

 private:
  void Pour();

  Wait asking;  // for another set, or for what the heroes give
  bool isPouring = false;
};

inline CPanelFixsoul g_PanelFixsoul;
