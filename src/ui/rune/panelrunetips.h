// Tells all about a rune and lets the hero who is raised wear it, strengthen it or take it off.
#pragma once

#include "logic/item/herorune.h"
#include "network/wait.h"
#include "ui/window.h"

class CPanelRuneTips : public Window {
 public:
  void OpenPanel(Id rune, Id hero);

  void Draw() override;

  void OnClickInlay();
  void OnClickDischarge();
  void OnClickStrengthen();
  void OnClickLock();
  CALLS(CPanelRuneTips, OnClickInlay, OnClickDischarge, OnClickStrengthen, OnClickLock)

 private:
  const CHeroRune* Rune() const;  ///< nullptr when the player no longer has it

  Id runeId = 0, heroId = 0;
  Wait asking;
};

inline CPanelRuneTips g_PanelRuneTips;
