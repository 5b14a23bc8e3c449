// Lets the player choose something for one of the places of another window. That window says what there is,
// and what becomes of it:
//
//   g_SmeltequipListPanel.Open("SmeltEquipSelectTop", [] { return FreePieces(); },
//                              [place](const Material& chosen) { Put(place, chosen); });
#pragma once

#include <functional>

#include "ui/equip/material.h"
#include "ui/window.h"

class CSmeltequipListPanel : public Window {
 public:
  /// `candidates` is asked anew with whatever changes.
  void Open(std::string hint, std::function<std::vector<Material>()> candidates,
            std::function<void(const Material&)> choose);

  void OnOpen(Ref) override;
  void Draw() override;

  void OnClickSelectItem();
  CALLS(CSmeltequipListPanel, OnClickSelectItem)

 private:
  std::string hint;
  std::function<std::vector<Material>()> candidates;
  std::function<void(const Material&)> choose;
};

inline CSmeltequipListPanel g_SmeltequipListPanel;
