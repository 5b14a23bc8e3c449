// What the main character could wear in a slot in place of the piece that is there, the strongest first.
#pragma once

#include "network/wait.h"
#include "ui/window.h"

class CEquipChangePanel : public Window {
 public:
  /// `current` is the piece in the slot, 0 for none.
  void OpenPanel(int slot, std::optional<Id> current);

  void OnOpen(Ref) override;
  void Draw() override;

  void OnExChangeEquip(Id piece);
  CALLS(CEquipChangePanel, OpenPanel, OnExChangeEquip)

 private:
  int curType = 0;  ///< the slot
  Wait wearing;
};

inline CEquipChangePanel g_EquipChangePanel;
