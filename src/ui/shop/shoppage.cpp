#include "ui/shop/shoppage.h"

#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "data/itemtables.h"
#include "data/template/currencytemplate.h"
#include "network/msgshop.h"
#include "ui/cost.h"
#include "ui/itemcard.h"
#include "ui/lists.h"
#include "ui/tips/paneltips.h"

void ShopPageWindow::Open(int shop, int page) {
  const ShopPageRecord* known = g_ShopCache.GetShopPageData(shop, page);
  if (!known) return Fetch(shop, page);
  Show(shop, page);
  if (known->endtime.IsOver()) Query();
}

void ShopPageWindow::Show(int shop, int page) {
  shopType = shop, curTab = page;
  UIUtility::ShowPanel(name);
}

void ShopPageWindow::Fetch(int shop, int page) {
  ONCE(asking);
  const Ref from = m_wnd;
  const bool wasOpen = bool(from);
  auto draw = [this] {
    if (m_wnd) OnRefresh();
  };
  g_MsgShop.QueryShop(shop, page)
      .Then([=, this] {
        // An answer without the page must not lead to the same question.
        if (!g_ShopCache.GetShopPageData(shop, page))
          draw();
        else if (from || !wasOpen)
          Show(shop, page);
      })
      .Else(draw);
}

void ShopPageWindow::Query() {
  ONCE(asking);
  g_MsgShop.QueryShop(shopType, curTab);
}

void ShopPageWindow::OnHour() {
  if (m_wnd && !Page()) Query();
}

void ShopPageWindow::Refresh(int price) {
  auto refresh = [this] { g_MsgShop.RefreshShop(shopType, curTab); };
  if (!price) return refresh();
  AskInDialog(GameMessage("ShopRefreshPrize", price), [=] {
    if (Cost().Diamonds(price).Pay()) refresh();
  });
}

void ShopPageWindow::FillGoods(Ref list, void (*drawRest)(Ref row, const ShopGoodsRecord& goods)) {
  enum { Card, Price, Currency = 5 };
  Fill(list, Page()->ItemInfo, [drawRest](Ref row, const ShopGoodsRecord& goods) {
    ItemCard::SetData(row[Card], goods.itemType, goods.num);
    auto* currency = Find<CurrencyTemplate>(goods.payType);
    row[Currency]->texture = currency ? currency->icon : "";
    row[Price]->text = goods.prize ? std::to_string(*goods.prize) : "";
    drawRest(row, goods);
  });
}

void ShopPageWindow::OnShowItemTip() {
  auto goods = Tapped<ShopGoodsRecord>();
  if (goods && Template::GetItemTemplate(goods->itemType) && !ConstantTemplate.IsTeamEquipID(goods->itemType))
    g_PanelTips.ShowNormalTips(TipsItemMiniPanel{goods->itemType});
}
