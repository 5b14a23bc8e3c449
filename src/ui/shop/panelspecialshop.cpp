/*
 * Runs the special shop, whose free refreshes grow back with time. SecondUpdate redraws their
 * count each second and, once the timer in g_ShopCache is over, asks the server for the next one;
 * hold keeps that to one question. OnClickFresh warns if goods for the player's team would be
 * lost, and Renew then settles whether the refresh costs diamonds. The tips window at the end adds
 * its own checks before a purchase.
 */
#include "ui/shop/panelspecialshop.h"

#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "data/shoptables.h"
#include "data/template/fineshop.h"
#include "logic/functionopen.h"
#include "logic/hero.h"
#include "network/msgshop.h"
#include "ui/bag/panelbag.h"
#include "ui/countdown.h"
#include "ui/heropanel/panelherorelive.h"
#include "ui/lists.h"
#include "ui/main/destinations.h"

namespace {

const Destination kWay("SpecialShop Link69", {},
                       [] { g_SpecialShopPanel.Open(ShopType::Normal, ShopPageType::Normal); });

// Position 0 is left out because FillGoods expects the list of goods there.
enum Control { FreeTimes = 1, Chips };
// Price and Currency must stay at 1 and 5, where FillGoods writes them; DrawMarks then hides them
// for sold goods.
enum RowControl { Price = 1, Recommended, MainTeam, Sold, Currency };

bool isSilenced = false;  ///< the player wants no more warnings that his team needs something
CLEARED_AT_LOGIN(isSilenced);

bool IsForTeam(const ShopGoodsRecord& goods) { return g_Hero.IsPictureInFirstTeam(goods.itemType); }

bool IsFull() { return g_ShopCache.specialShopFreeTime >= ConstantTemplate.SpecialMaxFreshTimes; }

void DrawMarks(Ref row, const ShopGoodsRecord& goods) {
  auto* fine = Find<FineShop>(goods.id);
  row[MainTeam]->active = IsForTeam(goods);
  // The mark for the team goes before the recommendation, so a row never carries both.
  row[Recommended]->active = fine && fine->recommend == 1 && !IsForTeam(goods);
  row[Sold]->active = goods.isBuy != 0;
  row[Price]->active = row[Currency]->active = !goods.isBuy;
}

}  // namespace

void CSpecialShopPanel::OnOpen(Ref) {
  // Opening the window again allows a new question, even if the last one was refused.
  hold = false;
  SetPanelOpenOfpanelsChildFalse();
  GetAddFreshTime();
}

void CSpecialShopPanel::OnClose() { SetPanelOpenOfpanelsChildTrue(); }

void CSpecialShopPanel::Draw() {
  ShowFreeTimes();
  m_wnd[Chips]->text = std::to_string(g_Hero.GetCurrency(ShopMoneyType::JingPian));
  if (Page()) FillGoods(DrawMarks);
}

void CSpecialShopPanel::SecondUpdate(double) {
  ShowFreeTimes();
  GetAddFreshTime();
}

void CSpecialShopPanel::ShowFreeTimes() {
  // Between the end of the timer and the server's answer the time left can be below zero; it is
  // shown as 0.
  const double left = std::max(g_ShopCache.specialShopFreeRecTime.Left(), 0.0);
  // With all free refreshes in hand there is nothing to wait for, so no time is shown.
  const std::string next = IsFull() ? "" : "(" + TimeLeft::Hours.Text(left, "LeftTime") + ")";
  m_wnd[FreeTimes]->text = GameMessage("SpecialFreeTimeLabel", g_ShopCache.specialShopFreeTime,
                                       ConstantTemplate.SpecialMaxFreshTimes, next);
}

/// Once: a refusal would lead to the same question every second.
void CSpecialShopPanel::GetAddFreshTime() {
  if (IsFull() || !g_ShopCache.specialShopFreeRecTime.IsOver()) return;
  // The flag is set in the same step that tests it, and only the answer or a new opening clears
  // it.
  if (!std::exchange(hold, true)) g_MsgShop.QueryShopFree().Then([this] { hold = false; });
}

void CSpecialShopPanel::OnClickItem() {
  auto goods = Tapped<ShopGoodsRecord>();
  if (goods && !goods->isBuy) g_SpecialShopTipsPanel.OpenByNormalShop(shopType, goods->id);
}

void CSpecialShopPanel::OnShowItemTip() {
  auto goods = Tapped<ShopGoodsRecord>();
  // For equipment this does nothing; other goods get the tip of the base window.
  if (goods && !ConstantTemplate.IsTeamEquipID(goods->itemType)) ShopPageWindow::OnShowItemTip();
}

void CSpecialShopPanel::OnClickFresh() {
  ONCE();
  if (!Page()) return;
  // Only goods not yet bought count, since a refresh takes nothing from him that he already has.
  const bool isNeeded = std::ranges::any_of(
      Page()->ItemInfo, [](const ShopGoodsRecord& goods) { return !goods.isBuy && IsForTeam(goods); });
  if (isNeeded)
    Ask(
        GameMessage("ShopWarriorIsBattle"), [this] { Renew(); }, &isSilenced);
  else Renew();
}

void CSpecialShopPanel::Renew() {
  if (!Page()) return;
  // The price is that of the coming refresh: after 2 refreshes the cost of the 3rd is looked up.
  // It applies only when no free one is left.
  const int price =
      Template::GetDiamondCost(Diamond_Cast_Type::BuySpceialFreeTime, Page()->refreshtimes + std::int64_t{1});
  Refresh(g_ShopCache.specialShopFreeTime > 0 ? 0 : price);
}

void CSpecialShopPanel::ClickGoOn() {
  // If that panel is already in the scene, closing this one is enough to get back to it.
  if (UIUtility::GetPanelSceneObject("HeroRelivePanel")) return OnClickClose();
  if (IsFunctionOpened(ConstantTemplate.DescomOpenLv, true)) g_HeroRelivePanel.OnOpenRelive(1);
}

Cost CSpecialShopTipsPanel::Price() const {
  return goods.payType == ShopMoneyType::Diamond ? Cost().Diamonds(*goods.prize) : CShopItemTips::Price();
}

void CSpecialShopTipsPanel::OnClickBuy() {
  // Only equipment needs the check for room; other goods go straight to the common purchase.
  if (!ConstantTemplate.IsTeamEquipID(goods.itemType) || HasRoomForEquipment()) CShopItemTips::OnClickBuy();
}
