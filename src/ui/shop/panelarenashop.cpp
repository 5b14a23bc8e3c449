/*
 * Shows one of three shops with fixed goods, chosen by a GuaJi_ShopType value. Enter notes which
 * shop is wanted and asks the server about it; the window turns to that shop only when the answer
 * comes, and Draw then derives title, currency and goods from the member shop. What a player may
 * buy is decided through kGoods, which is given Missing for the conditions he has yet to meet.
 */
#include "ui/shop/panelarenashop.h"

#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "data/itemtables.h"
#include "data/template/pksegmenttemplate.h"
#include "logic/clubmgr.h"
#include "logic/hero.h"
#include "logic/pkrank.h"
#include "network/msgshop.h"
#include "network/wait.h"
#include "ui/lists.h"
#include "ui/main/destinations.h"
#include "ui/main/panelmain.h"
#include "ui/shop/fixedgoods.h"

namespace {

auto To(int shop) {
  return [shop] { g_ArenaShopPanel.Enter(shop); };
}

bool HasClub() { return g_ClubMgr.IsJoinClub(); }

const Destination kWays[] = {
    {"ArenaShop Link5", {FromLevel(ConstantTemplate.AthleticsPanelLock)}, To(GuaJi_ShopType::ArenaNormal)},
    {"ClubShop", {When(HasClub, "")}, To(GuaJi_ShopType::ClubNormal)},
    {"Link29", {When(HasClub, "")}, To(GuaJi_ShopType::ClubNormal), CPanelMain::OPTION},
    {"LadderShop", {}, To(GuaJi_ShopType::RankingNormal)},
};

enum Control { Balance, Goods, Money, Currency, Caption };

/// What the player must have reached first; "" when he has.
std::string Missing(const ShopTemplate& goods) {
  // The level asked for is enough by itself: goods with clubLv 3 are refused at club level 2 and
  // open at 3.
  if (goods.type == GuaJi_ShopType::ClubNormal && g_ClubMgr.GetClubLevel() < goods.clubLv)
    return GameMessage("ClubShopLvLimit", goods.clubLv);
  if (goods.type == GuaJi_ShopType::RankingNormal && g_pkrank.rank < goods.pkRank) {
    // A rank without a row in the table is told as its bare number.
    auto* tier = FindBy<&PkSegmentTemplate::rank>(goods.pkRank);
    return GameMessage("RankShopRankBuyLess", tier ? tier->name : std::to_string(goods.pkRank));
  }
  return "";
}

const FixedGoods kGoods(Missing, "BuyLimitToday");

}  // namespace

void CArenaShopPanel::Enter(int wanted) {
  ONCE();
  awaited = wanted;
  g_MsgShop.RequestShopInfo(wanted).ThenShow([this, wanted] {
    // Only the shop asked for last may open. If he asks for the arena and then for the ladder, the
    // arena's answer finds awaited changed and does nothing.
    if (awaited != wanted) return;
    // The shop is set before the panel shows, since Draw goes by it. Entering the same shop again
    // keeps the place he had scrolled to.
    const bool isOther = std::exchange(shop, wanted) != wanted;
    UIUtility::ShowPanel("ArenaShopPanel");
    if (isOther) ScrollTo(m_wnd[Goods], 0);
  });
}

void CArenaShopPanel::Draw() {
  // Titles are counted from ExpedSecret, so that value has index 0.
  m_wnd["Title"]->text = GameMessageAt("ShopTitleName", shop - GuaJi_ShopType::ExpedSecret);
  // The top bar tells of club coins.
  m_wnd[Money]->active = shop != GuaJi_ShopType::ClubNormal;
  const int currency = shop == GuaJi_ShopType::ArenaNormal ? ShopMoneyType::Honor : ShopMoneyType::PK;
  auto* item = Template::GetItemTemplate(currency);
  m_wnd[Caption]->text = GameMessage("ShopTitleMoney", item ? item->name : "");
  m_wnd[Currency]->texture = CurrencyIcon(currency);
  m_wnd[Balance]->text = std::to_string(g_Hero.GetCurrency(currency));
  kGoods.Show(m_wnd[Goods], FindAll<&ShopTemplate::type>(shop));
}

bool CArenaShopPanel::IsClubShop() const { return shop == GuaJi_ShopType::ClubNormal; }

void CArenaShopPanel::OnClickBuy() {
  ONCE();
  kGoods.BuyTapped();
}
