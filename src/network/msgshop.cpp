#include "network/msgshop.h"

#include "logic/datapool.h"

void CMsgShop::BuyShopItem(int shop, Id goods) {
  Begin(SHOP_BUY_ITEM).append("shop", shop).append("id", goods);
  SendMsg();
}

void CMsgShop::Process(const Json& reply) {
  constexpr int kNewGoods = 2;
  switch (reply["Action"].Int()) {
    case SHOP:
      if (Json page = reply["shop"]["page"]; page && reply["status"].Int() == kNewGoods)
        g_DataPool.SetShopPageData(reply["shoptype"].As<int>(), reply["page"].As<int>(), page.As<ShopPageRecord>());
      break;
    case SHOP_BUY_ITEM: g_DataPool.SetShopItemBuyFlag(reply["shop"].As<int>(), reply["id"].Int(), 1); break;
  }
}
