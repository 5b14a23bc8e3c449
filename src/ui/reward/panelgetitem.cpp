#include "ui/reward/panelgetitem.h"

#include "logic/datapool.h"
#include "ui/itemcard.h"

void CPanelGetItem::OnOpen(Ref) { OnConfirm(); }
void CPanelGetItem::OnClose() { g_DataPool.OnRewardsClosed(); }

void CPanelGetItem::OnConfirm() {
  Ref cards = m_wnd[6];
  const Items page = g_DataPool.TakeRewardPage(cards->children.size());
  if (page.empty()) return PanelLogic::OnClickClose(m_wnd);
  ItemCard::ShowItems(cards, page);
  cards->PlayTweens();
}
