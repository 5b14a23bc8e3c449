#include "ui/tips/panelshopitemtips.h"

#include "data/itemtables.h"
#include "data/template/currencytemplate.h"
#include "logic/item/item.h"
#include "logic/shopcache.h"
#include "network/msgshop.h"
#include "ui/itemcard.h"

void CShopItemTips::OpenByNormalShop(int shopType, Id id) {
  const ShopGoodsRecord* found = g_ShopCache.GetShopItem(shopType, id);
  if (!found || !found->id || !found->prize || !Template::GetItemTemplate(found->itemType)) return;
  shop = shopType;
  goods = *found;
  UIUtility::ShowPanel(name);
}

void CShopItemTips::Draw() {
  enum { Name, Owned, Text, Card, Currency, PriceLabel };
  const ItemTemplate* item = Template::GetItemTemplate(goods.itemType);
  if (!item) return;
  auto* currency = Find<CurrencyTemplate>(goods.payType);
  m_wnd[Name]->text = CItem::GetColorNameDesc(goods.itemType);
  m_wnd[Owned]->text = CItem::GetOwnedText(*item);
  m_wnd[Text]->text = item->desc;
  ItemCard::SetData(m_wnd[Card], goods.itemType, goods.num);
  m_wnd[Currency]->texture = currency ? currency->icon : "";
  Show(m_wnd[PriceLabel], Price());
}

Cost CShopItemTips::Price() const {
  return Cost().Currency(goods.payType, *goods.prize).Else("ShopCurrencyNotEnough");
}

void CShopItemTips::OnClickBuy() {
  ONCE();
  if (!Price().Pay()) return;
  g_MsgShop.BuyShopItem(shop, goods.id);
  OnClickClose();
}
