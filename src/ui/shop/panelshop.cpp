/*
 * Draws the exchange shop from the page record in g_ShopCache and turns taps into requests of the
 * base window. OnToggle opens another page, OnRefreshShop works out the price of new goods, and a
 * countdown asks again when the page runs out. Until the record has come, Draw fills just the tab
 * and the sell box. That box lives apart from the pages: OnOpen offers it when the bag holds junk,
 * and OnClickSellAll sells the whole lot.
 */
#include "ui/shop/panelshop.h"

#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "data/itemtables.h"
#include "data/template/currencytemplate.h"
#include "logic/bagmgr.h"
#include "logic/clubmgr.h"
#include "logic/gameformula.h"
#include "logic/hero.h"
#include "logic/stages.h"
#include "network/msgbag.h"
#include "ui/countdown.h"
#include "ui/itemcard.h"
#include "ui/lists.h"
#include "ui/main/destinations.h"
#include "ui/tabs.h"
#include "ui/tips/panelshopitemtips.h"

namespace {

auto To(int page) {
  return [page] { g_PanelShop.Open(ShopType::Normal, page); };
}

const Destination kWays[] = {
    {"Link28", {FromGathered(6)}, To(ShopPageType::WorldStage)},
    {"Link30", {FromLevel(ConstantTemplate.pkOpen)}, To(ShopPageType::PK)},
    {"Link36", {FromLevel(ConstantTemplate.WorldBattle)}, To(ShopPageType::WB)},
};

enum Control {
  Goods,
  TimeLabel,
  Balance,
  BalanceLine,
  Currency,
  Description,
  RefreshLine,
  FreeTimes,
  Keys,
  BtnLeft,
  BtnRight,
  SellBox,
  SellList,
  SellPrice,
  FirstTab
};
// Position of the sold mark in a row of goods. FillGoods itself writes to 0, 1 and 5.
constexpr int kSold = 4;
// Both ends belong to the range, which Junk walks id by id.
constexpr int kFirstJunk = 14101, kLastJunk = 14105;

/// Only these pages give refreshes for nothing.
bool HasFreeRefreshes(int page) { return page == ShopPageType::Athletic || page == ShopPageType::Expedition; }

// The level that opens a page. 0 stands for a page without a lock, and OnOpen then leaves its tab
// alone.
int LevelOf(int page) {
  switch (page) {
    case ShopPageType::Athletic: return ConstantTemplate.ArenaOped;
    case ShopPageType::Expedition: return ConstantTemplate.ExpeditionStage;
    case ShopPageType::WorldStage: return ConstantTemplate.WorldStage;
    case ShopPageType::PK: return ConstantTemplate.pkOpen;
    case ShopPageType::WB: return ConstantTemplate.WorldBattle;
  }
  return 0;
}

std::int64_t KeyCount() { return g_bagMgr.GetItemCount(ConstantTemplate.ShopRefreshKey); }

Items Junk() {
  Items junk;
  for (Id item = kFirstJunk; item <= kLastJunk; ++item)
    if (const std::int64_t count = g_bagMgr.GetItemCount(item); count > 0) junk.push_back({item, count, 0});
  return junk;
}

// What the bag's price column makes of the list: 3 items at 100 and 2 at 500 give 1300. An item
// without a row in the table adds nothing.
std::int64_t WorthOf(const Items& junk) {
  std::int64_t gold = 0;
  for (const Item& item : junk)
    if (auto* row = Template::GetItemTemplate(item.id)) gold += row->price * item.count;
  return gold;
}

}  // namespace

void CPanelShop::OnOpen(Ref) {
  for (int page = ShopPageType::Normal; page <= ShopPageType::WB; ++page) {
    // Page 1 has its tab at FirstTab, hence the - 1. The tabs must stand in the order of the page
    // numbers.
    Ref tab = m_wnd[FirstTab + page - 1];
    tab->text = GameMessageAt("ShopPageName", page);
    if (LevelOf(page) > 0) LockTab(tab, LevelOf(page));
  }
  // The offer to sell needs both the stage that unlocks it and something to sell.
  if (!g_Stages.IsStageOpen(ConstantTemplate.StageShopAutoSell) || Junk().empty()) return;
  ScriptHelp::StartCoroutine(m_wnd, {0.2, [this] { m_wnd[SellBox]->active = true; }});
}

void CPanelShop::Draw() {
  // While another page is being fetched its tab is already lit, though the goods below are still
  // those of curTab.
  m_wnd[FirstTab + PageInSight() - 1]->Switch(true);
  // The sell box needs nothing from the server, so it is filled before the check for the page.
  ItemCard::ShowItems(m_wnd[SellList], Junk());
  m_wnd[SellPrice]->text = std::to_string(WorthOf(Junk()));
  const ShopPageRecord* page = Page();
  if (!page) return;
  ShowBalance();
  m_wnd[RefreshLine]->active = HasFreeRefreshes(curTab);
  m_wnd["TimeLine"]->active = !HasFreeRefreshes(curTab);
  m_wnd[FreeTimes]->active = ConstantTemplate.ShopFreeTimesMax > 0;  // some servers give none
  m_wnd[FreeTimes]->text = GameMessage("ShopFreeTimes", page->free, ConstantTemplate.ShopFreeTimesMax);
  m_wnd[Keys]->text = std::to_string(KeyCount());
  constexpr std::size_t kInView = 8;
  // The arrows come with the ninth item; 8 goods fit without scrolling.
  m_wnd[BtnLeft]->active = m_wnd[BtnRight]->active = page->ItemInfo.size() > kInView;
  FillGoods([](Ref row, const ShopGoodsRecord& goods) { row[kSold]->active = goods.isBuy != 0; });
  // A page that is never renewed would be asked for again and again.
  std::function<void()> ask;
  if (page->remaintime > 0) ask = [this] { Query(); };
  Countdown(m_wnd[TimeLabel], page->endtime, "Time_H_MM_SS2", TimeLeft::Hours, ask);
}

/// What the page takes besides gold and diamonds, which the top bar tells.
void CPanelShop::ShowBalance() {
  // The first goods with another kind of money decide what is shown. A payType without a row in
  // the table is passed over and the search goes on.
  const CurrencyTemplate* currency = nullptr;
  for (const ShopGoodsRecord& goods : Page()->ItemInfo)
    if (!currency && goods.payType != ShopMoneyType::Gold && goods.payType != ShopMoneyType::Diamond)
      currency = Find<CurrencyTemplate>(goods.payType);
  m_wnd[BalanceLine]->active = currency != nullptr;
  m_wnd[Balance]->text = currency ? std::to_string(g_Hero.GetCurrency(currency->type)) : "";
  m_wnd[Currency]->texture = currency ? currency->icon : "";
  m_wnd[Description]->text = currency ? currency->desc : "";
}

void CPanelShop::OnToggle(int page) {
  // Tapping the tab of the page that shows takes back a request for another page that is still on
  // its way.
  if (page == curTab) return Stay();
  if (page != ShopPageType::Club || g_ClubMgr.IsJoinClub()) return Open(shopType, page);
  Tell("clubNoJoin");
  // The refused page does not open, so the tabs are set back to the page in sight.
  Draw();
}

void CPanelShop::OnLeft() { ScrollTo(m_wnd[Goods], 0); }

void CPanelShop::OnRight() {
  constexpr int kLast = 4;
  // Scrolls so that the last 4 goods are in view: with 12 goods to index 8. With 3 the difference
  // is negative and becomes 0, which is why the size is made an int first.
  if (Page()) ScrollTo(m_wnd[Goods], std::max(int(Page()->ItemInfo.size()) - kLast, 0));
}

bool CPanelShop::IsFreeRefresh() const {
  // A refresh key counts like a free turn here. The request is the same for both, so it does not
  // say which of them is to be used.
  return HasFreeRefreshes(curTab) && (Page()->free > 0 || KeyCount() > 0);
}

void CPanelShop::OnRefreshShop() {
  ONCE();
  // Price 0 makes Refresh skip the question to the player; otherwise the price follows from how
  // often this page was refreshed.
  if (Page()) Refresh(IsFreeRefresh() ? 0 : GameFormula::GetShopRefreshPrize(Page()->refreshtimes));
}

void CPanelShop::OnClickItem() {
  auto goods = Tapped<ShopGoodsRecord>();
  if (goods && !goods->isBuy) g_ShopItemTips.OpenByNormalShop(shopType, goods->id);
}

void CPanelShop::OnClickSellAll() {
  ONCE();
  // The list is taken once, so that the request and the gold told afterwards are about the same
  // items, even if the bag has changed by the time of the answer.
  const Items junk = Junk();
  OnCloseSellWnd();
  if (junk.empty()) return;
  g_MsgBag.ShopSellItem(junk).Then([gold = WorthOf(junk)] { Tell("Shop_AutoSellForGold", gold); });
}

void CPanelShop::OnCloseSellWnd() { m_wnd[SellBox]->active = false; }
