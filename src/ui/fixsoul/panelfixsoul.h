// Pours the souls of heroes into the main character: what the offered set asks for, who lies in its slots,
// and what has been gained so far.
#pragma once

#include "network/wait.h"
#include "ui/window.h"

class CPanelFixsoul : public Window {
 public:
  void OnOpen(Ref) override;
  void OnRefresh() override { Draw(); }
  void OnHeroes() override { Draw(); }
  void OnPlayerInfo() override { Draw(); }

  void OnClickItem(int slot);  ///< from 1
  void OnClickFresh();
  void OnClickChoose();
  void OnClickConfirm();  ///< fills the slots as the player has chosen
  void OnClickFixsoul();
  CALLS(CPanelFixsoul, OnClickItem, OnClickFresh, OnClickChoose, OnClickConfirm, OnClickFixsoul)

  /// The player has chosen who comes into that slot.
  void Place(int slot, Id hero);
  void OnFreshReturn();    ///< another set is offered
  void OnFixsoulReturn();  ///< the heroes have been poured

 private:
  void ReadSet();
  void Draw();

  Wait asking;              // for another set, or for what the heroes give
  bool isPouring = false;  // what has been poured shows until its effect is over
};

inline CPanelFixsoul g_PanelFixsoul;
