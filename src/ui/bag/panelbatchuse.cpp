#include "ui/bag/panelbatchuse.h"

#include "data/gamemessage.h"
#include "logic/bagmgr.h"
#include "network/msgbag.h"
#include "ui/itemcard.h"

namespace {

enum Control { Card, Count };
constexpr int kMost = 100;

}  // namespace

void CBatchUsePanel::OpenUsePanel(Id item) {
  if (g_bagMgr.GetItemCount(item) <= 0) logerror(Format("Item %d data is error!", item));
  idItem = item;
  UIUtility::ShowPanel("BatchUsePanel");
}

void CBatchUsePanel::ChooseAll() { count = kMost; }

void CBatchUsePanel::Draw() {
  ItemCard::SetData(m_wnd[Card], idItem);
  Allow(g_bagMgr.GetItemCount(idItem), kMost);
  Choose(count);
  if (!most) OnClickClose();
}

void CBatchUsePanel::ShowCount() { m_wnd[Count]->text = GameMessage("Bag_UseCount", count, most); }

void CBatchUsePanel::OnClickUse() {
  ONCE();
  if (count > 0) g_MsgBag.UseItem(idItem, count).Then(m_wnd, [this] { ChooseAll(); });
  else Tell("BatchUseLess");
}
