#include "ui/bag/panelsell.h"

#include <limits>

#include "data/gamemessage.h"
#include "logic/item/item.h"
#include "logic/teamequipbag.h"
#include "network/msgbag.h"
#include "network/msgteamequip.h"
#include "ui/itemcard.h"

namespace {

enum Control { Card, Held, Price, Count, Total };

}  // namespace

void CPanelSell::OpenSellItem(Id item) {
  const ItemTemplate* row = Find<ItemTemplate>(item);
  if (!row || CItem::GetItemCount(item) <= 0) return;
  isPiece = false;
  key = entry = item;
  price = row->price;
  UIUtility::ShowPanel("SalePanel");
}

void CPanelSell::OpenSellEquip(Id piece) {
  const CTeamEquip* held = g_TeamEquipBag.GetBagItem(piece);
  if (!held || !held->GetTemplate()) return;
  isPiece = true;
  key = piece;
  entry = held->type;
  price = held->GetTemplate()->param1;
  UIUtility::ShowPanel("SalePanel");
}

void CPanelSell::Draw() {
  ItemCard::SetData(m_wnd[Card], entry);
  m_wnd[Price]->text = std::to_string(price);
  if (selling) return;  // what is left shows with the answer
  const bool hasPiece = isPiece && g_TeamEquipBag.GetBagItem(key);
  Allow(isPiece ? hasPiece : CItem::GetItemCount(entry), std::numeric_limits<int>::max() - 1);
  Choose(count);
  if (!most) OnClickClose();
}

void CPanelSell::ShowCount() {
  m_wnd[Held]->text = std::to_string(most);
  m_wnd[Count]->text = Format("%d/%d", count, most);
  m_wnd[Total]->text = std::to_string(price * count);
}

void CPanelSell::OnClickSellItem() {
  ONCE(selling);
  if (count <= 0) return MessageBoxPanel::ShowMessage(GetErrorString(26003));
  Request& sale = isPiece ? g_MsgTeamEquip.SendEquipSell({key}) : g_MsgBag.SellItem(key, count);
  sale.Then([gold = price * count] { Tell("ui_sell_item_success", gold); });
  sale.Then(m_wnd, [this] { count = 1; });
}
