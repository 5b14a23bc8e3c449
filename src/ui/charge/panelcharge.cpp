#include "ui/charge/panelcharge.h"

#include <boost/algorithm/string/replace.hpp>

#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "data/shoptables.h"
#include "data/template/chargetemplate.h"
#include "data/template/freecatemplate.h"
#include "logic/channel.h"
#include "logic/hero.h"
#include "logic/switches.h"
#include "logic/welfactivitymgr.h"
#include "ui/charge/charge.h"
#include "ui/lists.h"
#include "ui/main/destinations.h"
#include "ui/vip/panelvip.h"

namespace {

enum Control { Needed, Level, NextLevel, Goods, Overlay, WebPage, Bar, Progress, Below, Top };
enum RowControl { Icon, Doubled, Name, Extra, Button, Price, Bought };

/// These would lie over the shop, or ask again for what is being bought.
const WindowTrait kYields("yieldsToCharge"), kCloses("closesForCharge");

const Destination kWay("Charge",
                       {When(CanChangeWindow, ""), When([] { return !IsNoChargeTeam(); }, "error_30001")},
                       "ChargePanel");

/// While cards are sold at a discount their usual rows make room.
std::vector<const ChargeTemplate*> GoodsNow() {
  const bool isReduced = AreCardsReduced();
  std::vector<const ChargeTemplate*> goods;
  for (const ChargeTemplate& row : Rows<ChargeTemplate>())
    if (row.type == 1 || row.activity == int(isReduced)) goods.push_back(&row);
  std::ranges::sort(goods, {}, &ChargeTemplate::entry);
  return goods;
}

/// The player owns the card that is sold for this price, or for its other one.
bool IsCardRunning(int rmb) {
  for (const FreecaTemplate& card : Rows<FreecaTemplate>())
    if (card.rmb == rmb || card.safeRmb == rmb) return OwnCard(card);
  return false;
}

/// Some servers sell for a month what others sell for good.
std::string About(const ChargeTemplate& goods) {
  return g_Switches.CheckSystemSwitch(1) ? boost::replace_all_copy(goods.msg, "永久", "30天") : goods.msg;
}

void ShowGoods(Ref row, const ChargeTemplate* goods) {
  const bool isFirst = g_Charges.IsFirstCharge(goods->rmb), isDoubled = isFirst && goods->firstDouble > 1;
  row[Icon]->texture = goods->icon;
  row[Doubled]->active = isDoubled;
  row[Name]->text = goods->name;
  row[Price]->text = GameMessage("ChargeItemCost", goods->rmb);
  row[Extra]->text =
      !goods->msg.empty() ? About(*goods)
      : isDoubled ? GameMessage("ChargeExtraDiamond", std::int64_t(goods->diamond) * goods->firstDouble)
      : !isFirst && goods->web > 0 ? GameMessage("ChargeExtra1Diamond", goods->web)
                                   : "";
  const bool isBought = IsCardRunning(goods->rmb);
  row[Bought]->active = isBought;
  row[Button]->enabled = !isBought;
  row[Button]->call = isBought ? "" : Format("CPanelCharge:OnCharge(%d)", goods->rmb);
}

}  // namespace

bool BuyForMoney(int rmb) {
  if (GLIsNoCharge()) return false;
  g_Charges.itemName = Template::GetChargeName(rmb);
  GLOpenCharge(rmb);
  return true;
}

bool AreCardsReduced() {
  return ConstantTemplate.MonthCardEnabled && g_WelfActivityMgr.GetEventTime(ActivityType::VIPSpecial) > 0;
}

const WelfCardInfo* OwnCard(const FreecaTemplate& card) {
  const WelfCardInfo* own = g_WelfActivityMgr.GetWelfCardInfoByRmb(card.rmb);
  return own && own->remaindays > 0 ? own : nullptr;
}

void CPanelCharge::OnOpen(Ref) {
  covered.clear();
  for (Ref open : std::vector(UIUtility::OpenPanels())) {
    if (kCloses(open)) UIUtility::HidePanel(open->name);
    if (!open->active || !kYields(open)) continue;
    open->active = false;
    covered.push_back(open);
  }
  m_wnd[Overlay]->active = false;
  m_wnd[WebPage]->active = CheckVIPC();
}

void CPanelCharge::OnClose() {
  for (Ref window : std::exchange(covered, {})) window->active = true;
}

void CPanelCharge::Draw() {
  VipProgress{m_wnd[Level], m_wnd[Below], m_wnd[Needed], m_wnd[Bar], m_wnd[Progress], m_wnd[Top]}.Show();
  m_wnd[NextLevel]->text = std::to_string(g_Hero.GetVipLevel() + 1);
  Fill(m_wnd[Goods], GoodsNow(), ShowGoods);
}

void CPanelCharge::OnCharge(int rmb) {
  constexpr double kRest = 1.01, kOverlay = 2;  // exactly a second later is too soon
  if (!m_wnd || !resting.IsOver() || !BuyForMoney(rmb)) return;
  resting = Timer(kRest);
  m_wnd[Overlay]->active = true;
  ScriptHelp::StartCoroutine(m_wnd, {kOverlay, [this] { m_wnd[Overlay]->active = false; }});
}

void CPanelCharge::OnClickVip() { GoTo("Vip"); }
void CPanelCharge::OnClickVIPC() { OpenVIPC(); }
