// Lets the player tick the runes that are to be recycled.
#pragma once

#include "ui/window.h"

class CPanelRuneList : public Window {
 public:
  void OpenPanel(std::vector<Id> ticked);

  void OnOpen(Ref) override { FreshPanel(); }
  void OnHeroes() override { FreshPanel(); }

  void OnClickRune();
  void OnClickConfirm();
  CALLS(CPanelRuneList, OnClickRune, OnClickConfirm)

 private:
  void FreshPanel();

  std::vector<Id> ticked;  ///< in the order in which they were
};

inline CPanelRuneList g_PanelRuneList;
