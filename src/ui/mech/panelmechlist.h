// All mechs that can be worn: the hero who is raised gets the one that the player chooses.
#pragma once

#include "network/wait.h"
#include "ui/window.h"

class CPanelMechList : public Window {
 public:
  /// For the hero of the window that raises heroes.
  void ToOpen();

  void OnOpen(Ref) override;
  void OnHeroes() override { Fresh(); }

  void OnClickEquip();
  void OnClickEquipInfo();
  CALLS(CPanelMechList, OnClickEquip, OnClickEquipInfo)

  void OnChangeReturn(Id hero);  ///< he wears another mech now

 private:
  void Fresh();
  void Equip(Id mech);

  Id heroId = 0;
  std::int64_t oldBattle = 0;  ///< the fight power of the mech that he wore at first
  Wait changing;
};

inline CPanelMechList g_PanelMechList;
