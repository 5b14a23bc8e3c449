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

void CShopItemTips::OnOpen(Ref wnd) {
  enum { Name, Owned, Text, Card, Currency, PriceLabel };
  const ItemTemplate* item = Template::GetItemTemplate(goods.itemType);
  if (!item) return PanelLogic::OnClickClose(wnd);
  auto* currency = Find<CurrencyTemplate>(goods.payType);
  wnd[Name]->text = CItem::GetColorNameDesc(goods.itemType);
  wnd[Owned]->text = CItem::GetOwnedText(*item);
  wnd[Text]->text = item->desc;
  ItemCard::SetData(wnd[Card], goods.itemType, goods.num);
  wnd[Currency]->texture = currency ? currency->icon : "";
  Show(wnd[PriceLabel], Price());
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
