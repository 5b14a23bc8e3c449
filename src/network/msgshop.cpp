#include "network/msgshop.h"

#include "data/constanttemplate.h"
#include "data/datadef.h"
#include "data/template/shoptemplate.h"
#include "lib/clock.h"
#include "logic/clubdungeon.h"
#include "logic/clubmgr.h"
#include "logic/purchases.h"
#include "logic/rewards.h"
#include "logic/shopcache.h"
#include "ui/shop/panelshop.h"
#include "ui/shop/panelspecialshop.h"

namespace {

/// Pages that come for others are no answer.
auto IsPage(int shop, int page) {
  return [=](const Json& reply) {
    return reply["shoptype"].As<int>() == shop && reply["page"].As<int>() == page;
  };
}

}  // namespace

Request& CMsgShop::QueryShop(int shop, int page) {
  const ShopPageRecord* known = g_ShopCache.GetShopPageData(shop, page);
  return Ask(SHOP, "shop", shop, "page", page, "timestamp", known ? known->timestamp : 0)
      .AnsweredIf(IsPage(shop, page));
}

Request& CMsgShop::RefreshShop(int shop, int page) {
  return Ask(SHOP_UPDATE, "shop", shop, "page", page).AnsweredBy(SHOP).AnsweredIf(IsPage(shop, page));
}

Request& CMsgShop::QueryShopFree() { return Ask(SPECIALFREETIME); }

Request& CMsgShop::BuyShopItem(int shop, Id goods) { return Ask(SHOP_BUY_ITEM, "shop", shop, "id", goods); }

Request& CMsgShop::RequestShopInfo(int shop) {
  return Ask(NEW_SHOP_INFO, "type", shop).AnsweredIf([shop](const Json& reply) {
    return reply["info"]["shoptype"].As<int>() == shop;
  });
}

Request& CMsgShop::RequestShopBuyItem(int shop, int pos) {
  return Ask(NEW_SHOP_BUY_ITEM, "type", shop, "pos", pos);
}

Request& CMsgShop::GoldPoint() { return Ask(GOLD_POINT, "times", 1); }

Request& CMsgShop::Buy(Action what) { return Ask(what); }

namespace {

/// The next free refresh of the special shop is there after so many seconds.
void AwaitFreeTime(double seconds) {
  const bool isFull = g_ShopCache.specialShopFreeTime >= ConstantTemplate.SpecialMaxFreshTimes;
  g_ShopCache.specialShopFreeRecTime = Timer(isFull ? 0 : seconds);
}

void SetPage(const Json& reply) {
  constexpr double kMargin = 2;  // a page that is asked for too early comes as it was
  if (Take(reply, "freshtimes", g_ShopCache.specialShopFreeTime)) AwaitFreeTime(reply["awaytime"].Number());
  Json told = reply["shop"]["page"];
  if (!told) return;
  auto page = told.As<ShopPageRecord>();
  page.endtime = Timer(page.remaintime + kMargin);
  page.free = reply["count"].As<int>();
  g_ShopCache.SetShopPageData(reply["shoptype"].As<int>(), reply["page"].As<int>(), std::move(page));
}

void SetBought(Json info) {
  if (info) Take(info, "isbuy", g_ShopCache.shopBuyCounts[info["shoptype"].As<int>()]);
}

void ShowBought(int shop, int pos) {
  if (auto* goods = FindBy<&ShopTemplate::type, &ShopTemplate::pos>(shop, pos))
    ShowRewards({{goods->item, goods->num, 0}});
}

}  // namespace

void CMsgShop::Process(const Json& reply) {
  constexpr int kNewGoods = 2;
  switch (reply["Action"].Int()) {
    case SHOP:
      if (reply["status"].Int() == kNewGoods) SetPage(reply);
      break;
    case SHOP_BUY_ITEM: g_ShopCache.SetShopItemBuyFlag(reply["shop"].As<int>(), reply["id"].Int(), 1); break;
    case BUY_Stamina: ++g_Purchases.stamina; break;
    case BUY_Endurance: ++g_Purchases.endurance; break;
    case BUY_SkillPoint: ++g_Purchases.skillPoints; break;
    case BUY_ClubFBChallenge:
      ++g_ClubMgr.buyChallenge;
      ++g_ClubDungeon.challenges;
      break;
    case NEW_SHOP_INFO: SetBought(reply["info"]); break;
    case NEW_SHOP_BUY_ITEM:
      SetBought(reply["info"]);
      if (Asked()) ShowBought(reply["info"]["shoptype"].As<int>(), reply["pos"].As<int>());
      break;
    case SPECIALFREETIME:
      if (g_ShopCache.specialShopFreeTime >= ConstantTemplate.SpecialMaxFreshTimes) break;
      ++g_ShopCache.specialShopFreeTime;
      AwaitFreeTime(ConstantTemplate.PerSpecialShopUpDelateTime);
      break;
  }
}

void CMsgShop::OnHour(int hour) {
  if (hour != 12 && hour != 18) return;
  for (int page = ShopPageType::Normal; page <= ShopPageType::WB; ++page)
    g_ShopCache.ClearShopPageData(ShopType::Normal, page);
  g_SpecialShopPanel.OnHour();
  g_PanelShop.OnHour();
}

void CMsgShop::OnNewDay() {
  g_ShopCache.ResetAllShopRefreshtimes();
  g_ShopCache.shopBuyCounts.clear();
}
