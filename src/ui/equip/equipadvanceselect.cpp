#include "ui/equip/equipadvanceselect.h"

#include "ui/equip/equipslot.h"
#include "ui/equip/equiptipspanel.h"
#include "ui/lists.h"

namespace {

enum RowControl { Background, Icon, Border };

}  // namespace

void CEquipAdvanceSelect::OpenPanel(int place, std::vector<Material> materials) {
  if (place < 1 || materials.empty()) return;
  this->place = place;
  this->materials = std::move(materials);
  UIUtility::ShowPanel("AdvanceEquipSelectPanel");
}

void CEquipAdvanceSelect::Draw() {
  Fill(m_wnd[0], materials, [](Ref row, const Material& material) {
    EquipSlotLook::ShowPicture(row[Icon], row[Border], row[Background], material.entry);
  });
}

void CEquipAdvanceSelect::OnClickEquip() {
  auto chosen = Tapped<Material>();
  if (!chosen) return;
  g_EquipTipsPanel.SetSingleAdvanceEquip(place, *chosen);
  OnClickClose();
}
