// Lets the player tick the runes that are to be recycled.
#pragma once

#include "ui/window.h"

class CPanelRuneList : public Window {
 public:
  void OpenPanel(std::vector<Id> ticked);

  void OnOpen(Ref) override;
  void Draw() override;

  void OnClickRune();
  void OnClickConfirm();
  CALLS(CPanelRuneList, OnClickRune, OnClickConfirm)

 private:
  std::vector<Id> ticked;  ///< in the order in which they were
};

inline CPanelRuneList g_PanelRuneList;
