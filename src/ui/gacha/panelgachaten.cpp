#include "ui/gacha/panelgachaten.h"

#include "ui/itemcard.h"

namespace {

enum Control { Cards };

}  // namespace

void CGachaTenPanel::Show(Items won) {
  prizes = std::move(won);
  UIUtility::ShowPanel("GachaTenPanel");
}

void CGachaTenPanel::OnOpen(Ref) { ItemCard::ShowItems(m_wnd[Cards], prizes); }
