// All about a hero's god weapon: its attributes, what its level adds to them, its marks and its fight power.
#pragma once

#include "data/datadef.h"
#include "ui/window.h"

class CWeaponTipsPanel : public Window {
 public:
  void ToOpen(Id hero);

  void Draw() override;

  void OnClickBtnRemold();
  CALLS(CWeaponTipsPanel, OnClickBtnRemold)

 private:
  Id curId = 0;
};

inline CWeaponTipsPanel g_WeaponTipsPanel;
