#include "ui/shop/panelshop.h"

#include "logic/shopcache.h"
#include "network/msgshop.h"

void CPanelShop::Open(int shop, int page) {
  if (!g_ShopCache.GetShopPageData(shop, page)) {
    g_MsgShop.QueryShop(shop, page);
    return;
  }
  shopType = shop;
  curTab = page;
  UIUtility::ShowPanel("ExchangeShopPanel");
}
