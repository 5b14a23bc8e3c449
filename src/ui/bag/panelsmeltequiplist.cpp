#include "ui/bag/panelsmeltequiplist.h"

#include "data/gamemessage.h"
#include "ui/equip/equipslot.h"
#include "ui/lists.h"

namespace {

enum Control { Hint, List };
enum RowControl { Background, Icon, Border, Count };

}  // namespace

void CSmeltequipListPanel::Open(std::string hint, std::function<std::vector<Material>()> candidates,
                                std::function<void(const Material&)> choose) {
  this->hint = std::move(hint);
  this->candidates = std::move(candidates);
  this->choose = std::move(choose);
  UIUtility::ShowPanel("SmeltEquipListPanel");
}

void CSmeltequipListPanel::OnOpen(Ref) { ScrollTo(m_wnd[List], 0); }

void CSmeltequipListPanel::Draw() {
  if (!candidates) return;
  m_wnd[Hint]->text = GameMessage(hint);
  Fill(m_wnd[List], candidates(), [](Ref row, const Material& material) {
    EquipSlotLook::ShowPicture(row[Icon], row[Border], row[Background], material.entry);
    row[Count]->text = material.count ? std::to_string(material.count) : "";
  });
}

void CSmeltequipListPanel::OnClickSelectItem() {
  auto chosen = Tapped<Material>();
  if (!chosen) return;
  UIUtility::HidePanel("SmeltEquipListPanel");
  choose(*chosen);
}
