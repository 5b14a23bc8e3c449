#include "ui/bag/panelbagtips.h"

#include "data/constanttemplate.h"
#include "data/datadef.h"
#include "data/gamemessage.h"
#include "data/itemtables.h"
#include "logic/hero.h"
#include "logic/herorunebag.h"
#include "logic/item/item.h"
#include "logic/teamequipbag.h"
#include "network/msgbag.h"
#include "network/msgteamequip.h"
#include "ui/bag/panelbatchuse.h"
#include "ui/bag/panelchooseitem.h"
#include "ui/bag/panelsell.h"
#include "ui/itemcard.h"
#include "ui/smelt/panelcombine.h"

namespace {

enum EquipControl { PieceCard, PieceName, Level, Score, BaseAttr, ExtraAttr, PiecePrice, BtnWear };
enum ItemControl { Card, Name, Count, Desc, GetWay, BtnSale, BtnUse, BtnCombine };

/// A box that gives runes, while there is no room for them.
bool IsTooMuch(const ItemTemplate& box) {
  const bool hasRunes =
      std::ranges::any_of(Template::GetRewardItems(box.effect, g_Hero.GetLevel()),
                          [](const Item& reward) { return ConstantTemplate.IsHeroRuneID(reward.id); });
  if (!hasRunes || !g_HeroRuneBag.IsBagFull()) return false;
  Tell("HeroRune_BagFull", g_HeroRuneBag.GetCount(), CHeroRuneBag::BagSize);
  return true;
}

}  // namespace

void CBagEquipTips::OpenPanel(Id piece) {
  if (!g_TeamEquipBag.GetBagItem(piece)) return;
  curID = piece;
  asking.End();
  UIUtility::ShowPanel("BagEquipTipsPanel");
}

void CBagEquipTips::Draw() {
  const CTeamEquip* piece = g_TeamEquipBag.GetBagItem(curID);
  if (!piece || !piece->GetTemplate()) return OnClickClose();
  Ref card = m_wnd[PieceCard];
  ItemCard::SetEquip(card, *piece);
  card[ItemCard::ExtraFlag]->active = piece->IsStronger();
  card[ItemCard::Name]->text = card[ItemCard::Level]->text = "";  // they stand beside it
  m_wnd[PieceName]->text = CItem::GetColorNameDesc(piece->type);
  m_wnd[Level]->text = "Lv." + std::to_string(piece->GetLevel());
  m_wnd[Score]->text = GameMessage("EquipScore", piece->GetBasePower());
  m_wnd[BaseAttr]->text = piece->GetBasePropertyDes();
  m_wnd[ExtraAttr]->text = piece->GetAppendOriginalDes();
  m_wnd[PiecePrice]->text = std::to_string(piece->GetTemplate()->param1);
  m_wnd[BtnWear]->active = piece->CanEquip();
}

void CBagEquipTips::OnClickSale() {
  ONCE(asking);
  const CTeamEquip* piece = g_TeamEquipBag.GetBagItem(curID);
  if (!m_wnd || !piece || !piece->GetTemplate()) return;
  g_MsgTeamEquip.SendEquipSell({curID})
      .Then([gold = piece->GetTemplate()->param1] { Tell("ui_sell_item_success", gold); })
      .Then(m_wnd, [this] { OnClickClose(); });
}

void CBagEquipTips::OnClickEquip() {
  ONCE(asking);
  const CTeamEquip* piece = g_TeamEquipBag.GetBagItem(curID);
  if (m_wnd && piece && piece->CanEquip())
    g_MsgTeamEquip.SendEquipMsg(curID).Then(m_wnd, [this] { OnClickClose(); });
}

void CBagItemTips::OpenPanel(Id item) {
  if (!Find<ItemTemplate>(item)) return;
  curID = item;
  UIUtility::ShowPanel("BagItemTipsPanel");
}

void CBagItemTips::OnOpen(Ref) { held = 0; }

void CBagItemTips::Draw() {
  const ItemTemplate* item = Find<ItemTemplate>(curID);
  if (!item) return;
  const std::int64_t before = std::exchange(held, CItem::GetItemCount(curID));
  if (before > 0 && held <= 0) return OnClickClose();
  ItemCard::SetData(m_wnd[Card], curID);
  m_wnd[Card][ItemCard::Name]->text = "";  // it stands beside it
  m_wnd[Name]->text = CItem::GetColorNameDesc(curID);
  m_wnd[Count]->text = std::to_string(held);
  m_wnd[Desc]->text = item->desc;
  m_wnd[GetWay]->text = item->getway;
  m_wnd[BtnSale]->active = item->price != 0;
  m_wnd[BtnUse]->active =
      item->useType != UseItemType::UseToNone && item->useType != UseItemType::UseToCompound;
  m_wnd[BtnCombine]->active = item->useType == UseItemType::UseToCompound;
}

void CBagItemTips::OnClickSale() {
  if (m_wnd) g_PanelSell.OpenSellItem(curID);
}

void CBagItemTips::OnClickUse() {
  ONCE();
  const ItemTemplate* item = Find<ItemTemplate>(curID);
  if (!m_wnd || !item || IsTooMuch(*item)) return;
  if (item->batchUse == 1) {
    OnClickClose();
    g_BatchUsePanel.OpenUsePanel(curID);
  } else if (item->useType == UseItemType::UseToChoose) {
    OnClickClose();
    g_PanelChooseItem.Open(curID);
  } else {
    g_MsgBag.UseItem(curID);
  }
}

void CBagItemTips::OnClickCombine() {
  if (!m_wnd || !ConstantTemplate.IsGemID(curID)) return;
  OnClickClose();
  g_PanelCombine.OpenByGemId(curID);
}
