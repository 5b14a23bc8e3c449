#include "ui/bag/panelchooseitem.h"

#include "data/gamemessage.h"
#include "data/template/itemtemplate.h"
#include "data/itemtables.h"
#include "logic/bagmgr.h"
#include "logic/hero.h"
#include "network/msgbag.h"
#include "ui/itemcard.h"
#include "ui/lists.h"
#include "ui/tips/paneltips.h"

namespace {

enum Control { Name, Count, Rewards };
constexpr int kMost = 10;

}  // namespace

void CPanelChooseItem::Open(Id box) {
  dstEntry = box;
  UIUtility::ShowPanel("ItemChoosePanel");
}

void CPanelChooseItem::OnOpen(Ref) {
  count = 1;
  ::Choose(m_wnd[Rewards], -1);
}

void CPanelChooseItem::Draw() {
  const ItemTemplate* box = Find<ItemTemplate>(dstEntry);
  if (!box) return logerror("cannot find item by " + std::to_string(dstEntry));
  m_wnd[Name]->text = box->name;
  Fill(m_wnd[Rewards], Template::GetRewardItems(box->effect, g_Hero.GetLevel()),
       [](Ref cell, const Item& reward) { ItemCard::SetData(cell[0], reward.id, reward.count); });
  Allow(g_bagMgr.GetItemCount(dstEntry), kMost);
  Choose(count);
  if (!most) OnClickClose();
}

void CPanelChooseItem::ShowCount() { m_wnd[Count]->text = GameMessage("Bag_UseCount", count, most); }

void CPanelChooseItem::OnItemClicked() { ::Choose(m_wnd[Rewards]); }

void CPanelChooseItem::OnShowItemTip() {
  if (auto reward = Tapped<Item>()) g_PanelTips.ShowItemTips(reward->id);
}

void CPanelChooseItem::OnClaimClicked() {
  ONCE();
  auto reward = Chosen<Item>(m_wnd[Rewards]);
  if (!reward) Tell("ItemChoeesMinOne");
  else if (count <= 0) Tell("BatchUseLess");
  else g_MsgBag.UseItemWithChoose(dstEntry, reward->id, count).Then(m_wnd, [this] { count = 1; });
}
