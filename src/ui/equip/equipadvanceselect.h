// Offers materials for one of the places on the page that advances a slot.
#pragma once

#include "ui/equip/material.h"
#include "ui/window.h"

class CEquipAdvanceSelect : public Window {
 public:
  void OpenPanel(int place, std::vector<Material> materials);

  void Draw() override;

  void OnClickEquip();
  CALLS(CEquipAdvanceSelect, OnClickEquip)

 private:
  int place = 0;
  std::vector<Material> materials;
};

inline CEquipAdvanceSelect g_EquipAdvanceSelect;
