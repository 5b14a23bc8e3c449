// Strengthens a rune, a level at a time.
#pragma once

#include "logic/item/herorune.h"
#include "network/wait.h"
#include "ui/window.h"

class CPanelRuneStrength : public Window {
 public:
  /// The hero who wears it; 0 for nobody.
  void OpenPanel(Id rune, Id hero);
  /// It has a next level, and the player can pay for it.
  static bool CanStrengthen(const CHeroRune& rune);

  void Draw() override;

  void OnClickMaterial();
  void OnClickStrength();
  CALLS(CPanelRuneStrength, OnClickMaterial, OnClickStrength)

 private:
  const CHeroRune* Rune() const;  ///< nullptr when the player no longer has it

  Id runeId = 0, heroId = 0;
};

inline CPanelRuneStrength g_PanelRuneStrength;
