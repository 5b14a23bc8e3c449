// All mechs that can be worn: the hero who is raised gets the one that the player chooses.
#pragma once

#include "network/wait.h"
#include "ui/window.h"

class CPanelMechList : public Window {
 public:
  /// For the hero of the window that raises heroes.
  void ToOpen();

  void OnOpen(Ref) override;
  void Draw() override;

  void OnClickEquip();
  void OnClickEquipInfo();
  CALLS(CPanelMechList, OnClickEquip, OnClickEquipInfo)

 private:
  void Equip(Id mech);

  Id heroId = 0;
  Wait changing;
};

inline CPanelMechList g_PanelMechList;
