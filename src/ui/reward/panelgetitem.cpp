#include "ui/reward/panelgetitem.h"

#include "logic/datapool.h"
#include "ui/itemcard.h"

void CPanelGetItem::OnOpen(Ref) { OnConfirm(); }
void CPanelGetItem::OnClose() { g_DataPool.OnRewardsClosed(); }

void CPanelGetItem::OnConfirm() {
  constexpr std::size_t kCards = 6;
  const Items page = g_DataPool.TakeRewardPage(kCards);
  if (page.empty()) return PanelLogic::OnClickClose(m_wnd);
  for (std::size_t i = 0; i < kCards; ++i) {
    Ref card = m_wnd[int(i)];
    card->active = i < page.size();
    if (card->active) ItemCard::SetData(card, page[i].id, page[i].count);
    if (card->active) card->PlayTweens();
  }
}
