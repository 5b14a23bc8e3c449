// One mark of a hero's god weapon: what it does, and what activates it.
#pragma once

#include "data/datadef.h"
#include "ui/window.h"

class CWeaponMarkPanel : public Window {
 public:
  void ToOpen(Id hero, int mark);  ///< from 1

  void Draw() override;

  void OnClickComfire();
  void OnClickBtnRemold();
  CALLS(CWeaponMarkPanel, OnClickComfire, OnClickBtnRemold)

 private:
  Id heroId = 0;
  int index = 0;
};

inline CWeaponMarkPanel g_WeaponMarkPanel;
