// One mark of a hero's god weapon: what it does, and what activates it.
#pragma once

#include "data/datadef.h"
#include "ui/window.h"

struct WarriorMarkDeifyTemplate;

class CWeaponMarkPanel : public Window {
 public:
  void ToOpen(Id hero, int mark);  ///< from 1

  void OnOpen(Ref) override { Fresh(); }
  void OnHeroes() override { Fresh(); }

  void OnClickComfire();
  void OnClickBtnRemold();
  CALLS(CWeaponMarkPanel, OnClickComfire, OnClickBtnRemold)

  void OnEncReturn();  ///< the server has activated it, and the hero's new record is there

 private:
  void Fresh();

  Id heroId = 0;
  int index = 0;
  const WarriorMarkDeifyTemplate* asked = nullptr;
};

inline CWeaponMarkPanel g_WeaponMarkPanel;
