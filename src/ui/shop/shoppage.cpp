/*
 * Opens, fetches and renews the shop pages that the server fills. Open shows a cached page at once
 * and sends an unknown one through Fetch, which calls Show when the record has come. The pair
 * wanted tells which request still counts; shopType and curTab change only in Show, so Page keeps
 * naming the page on screen meanwhile.
 */
#include "ui/shop/shoppage.h"

#include "data/gamemessage.h"
#include "data/template/currencytemplate.h"
#include "network/msgshop.h"
#include "ui/cost.h"
#include "ui/itemcard.h"
#include "ui/lists.h"
#include "ui/tips/paneltips.h"

namespace {

constexpr int kGoods = 0;

}  // namespace

void ShopPageWindow::Open(int shop, int page) {
  const ShopPageRecord* known = g_ShopCache.GetShopPageData(shop, page);
  if (!known) return Fetch(shop, page);
  Show(shop, page);
  // An outdated page is better than an empty window: its goods show at once while newer ones are
  // asked for.
  if (known->endtime.IsOver()) Query();
}

void ShopPageWindow::Stay() {
  wanted = {};
  fetching.End();
}

void ShopPageWindow::Show(int shop, int page) {
  Stay();
  const bool isOther = std::exchange(curTab, page) != page;
  shopType = shop;
  UIUtility::ShowPanel(name);
  if (isOther) ScrollTo(m_wnd[kGoods], 0);
}

/// A tap on another tab counts, whatever is still on its way.
void ShopPageWindow::Fetch(int shop, int page) {
  const std::pair asked(shop, page);
  // Asking for another page ends the earlier wait, so that ONCE lets this request through. A
  // second tap on the same tab leaves the wait alone and is stopped there.
  if (std::exchange(wanted, asked) != asked) fetching.End();
  ONCE(fetching);
  const Ref from = m_wnd;
  const bool wasOpen = bool(from);
  g_MsgShop.QueryShop(shop, page).ThenShow([=, this] {
    // An answer without the page must not lead to the same question.
    const bool isAwaited = wanted == asked && (from || !wasOpen);
    if (isAwaited && g_ShopCache.GetShopPageData(shop, page)) Show(shop, page);
  });
}

void ShopPageWindow::Query() {
  ONCE(asking);
  g_MsgShop.QueryShop(shopType, curTab);
}

void ShopPageWindow::OnHour() {
  // Only an open window whose record is gone has to ask; others do so when they are opened.
  if (m_wnd && !Page()) Query();
}

void ShopPageWindow::Refresh(int price) {
  auto refresh = [this] { g_MsgShop.RefreshShop(shopType, curTab); };
  if (!price) return refresh();
  AskInDialog(GameMessage("ShopRefreshPrize", price), [=] {
    // Payment is tested after he has agreed, and without it no request goes out.
    if (Cost().Diamonds(price).Pay()) refresh();
  });
}

void ShopPageWindow::FillGoods(void (*drawRest)(Ref row, const ShopGoodsRecord& goods)) {
  enum { Card, Price, Currency = 5 };
  Fill(m_wnd[kGoods], Page()->ItemInfo, [drawRest](Ref row, const ShopGoodsRecord& goods) {
    ItemCard::SetData(row[Card], goods.itemType, goods.num);
    auto* currency = Find<CurrencyTemplate>(goods.payType);
    row[Currency]->texture = currency ? currency->icon : "";
    row[Price]->text = goods.prize ? std::to_string(*goods.prize) : "";
    drawRest(row, goods);
  });
}

void ShopPageWindow::OnShowItemTip() {
  if (auto goods = Tapped<ShopGoodsRecord>()) g_PanelTips.ShowItemTips(goods->itemType);
}
