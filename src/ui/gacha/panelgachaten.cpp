#include "ui/gacha/panelgachaten.h"

#include <utility>

#include "ui/itemcard.h"

namespace {

enum Control { Cards };

}  // namespace

void CGachaTenPanel::Show(Items won, std::function<void()> whenSeen) {
  prizes = std::move(won);
  callback = std::move(whenSeen);
  UIUtility::ShowPanel("GachaTenPanel");
}

void CGachaTenPanel::OnOpen(Ref) { ItemCard::ShowItems(m_wnd[Cards], prizes); }

void CGachaTenPanel::OnClickClose() {
  Window::OnClickClose();
  if (auto seen = std::exchange(callback, {})) seen();
}
