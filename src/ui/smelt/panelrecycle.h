// Smelts equipment that nobody wears. What it brings, the smelt value, is spent in the forge.
#pragma once

#include <array>

#include "network/wait.h"
#include "ui/window.h"

class CBagEquipRecyclePanel : public Window {
 public:
  void OnOpen(Ref) override { ChooseWeakest(); }
  void OnClose() override;
  void Draw() override;
  void ChooseWeakest();  ///< fills the places

  void OnClickRecycleItem(int place);  ///< from 1
  void OnClickRecycle();
  void OnClickSomeSmelt();
  void OnClickForge();
  CALLS(CBagEquipRecyclePanel, OnClickRecycleItem, OnClickRecycle, OnClickSomeSmelt, OnClickForge)

 private:
  void OpenPicker(int place);
  void Smelt(std::vector<Id> pieces);

  std::array<Id, 6> RecycleData{};  ///< the chosen pieces by their place from 0; 0 for none
  Wait smelting;
};

inline CBagEquipRecyclePanel g_BagEquipRecyclePanel;
