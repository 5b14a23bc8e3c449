// Pages of the welfare window for what is topped up or bought: steps with their rewards, packs, and the event that
// rewards every day.
#include "data/gamemessage.h"
#include "data/template/activelychargetemplate.h"
#include "data/template/festivaldaytemplate.h"
#include "data/uihelper.h"
#include "logic/chargeevents.h"
#include "logic/continuouscharge.h"
#include "logic/hero.h"
#include "logic/holidayevents.h"
#include "logic/warriorbag.h"
#include "logic/welfactivitymgr.h"
#include "network/msgcharge.h"
#include "network/msgfestival.h"
#include "network/msgwelfareactivity.h"
#include "network/wait.h"
#include "ui/claims.h"
#include "ui/cost.h"
#include "ui/countdown.h"
#include "ui/itemcard.h"
#include "ui/lists.h"
#include "ui/main/destinations.h"
#include "ui/page.h"
#include "ui/tips/paneltips.h"
#include "ui/welfare/panelwelfare.h"
#include "ui/welfare/welfarepage.h"

namespace {

enum Control { Title, EndsIn, List = 3, SeveralTimes };
const Color kShort = Hex(0xff0000), kEnough = Hex(0x00ff00), kUsual = Color(1);

/// What a tab lists, and how a row of it is claimed or bought.
struct ListTab {
  int tab, event;
  const char* picture;  ///< of UITextureTemplate
  void (*ask)(int key);
};
const ListTab kLists[] = {
    {WELF_TYPE::TotalCharge, ActivityType::TotalCharge, "bg_welfare_title1",
     [](int key) { g_MsgCharge.CreateClaimTotalChargeAward(key); }},
    {WELF_TYPE::ChargeSingle, ActivityType::SingleCharge, "bg_welfare_title2",
     [](int key) { g_MsgCharge.CreateClaimSingleChargeAward(key); }},
    {WELF_TYPE::HolidayCharge, ActivityType::Holiday, "bg_welfare_title9",
     [](int key) { g_MsgCharge.CreateClaimHolidayChargeAward(key); }},
    {WELF_TYPE::HolidayLogin, ActivityType::HolidayLogin, "bg_welfare_title3",
     [](int key) { g_MsgFestival.QuestGetFestivalPrizes(key); }},
    {WELF_TYPE::SpecialOffer, ActivityType::SpecialOffer, "bg_welfare_title8",
     [](int key) { g_MsgWelfareActivity.CreateBuySpecial(key); }},
    {WELF_TYPE::DiscountShop, ActivityType::DiscountShop, "bg_welfare_title7",
     [](int key) { g_MsgWelfareActivity.CreateBuyDiscount(key); }},
};

/// Of the tab that shows.
const ListTab* ShownList() {
  const WelfareTemplate* tab = g_WelfarePanel.Chosen();
  auto list = std::ranges::find(kLists, tab ? tab->type : 0, &ListTab::tab);
  return list == std::end(kLists) ? nullptr : list;
}

/// A row of any of these lists.
struct RewardRow {
  std::string text, progress;
  Claim claim;
  bool operator==(const RewardRow& other) const { return text == other.text; }
};

std::vector<RewardRow> TierSteps(int event) {
  std::vector<RewardRow> steps;
  for (const ChargeTier& tier : g_ChargeEvents.Tiers(event)) {
    const std::string key = "ChargeActivityP" + std::to_string(event);
    steps.push_back({tier.desc,
                     event == ActivityType::SingleCharge ? GameMessage(key, tier.left, tier.times)
                                                         : GameMessage(key, tier.reached, tier.rmb),
                     {tier.rmb, tier.isClaimable, 1, tier.left == 0, tier.reward, Claim::Way}});
  }
  return steps;
}

std::vector<RewardRow> LoginSteps() {
  std::vector<RewardRow> steps;
  for (const FestivalDayTemplate* day : g_HolidayEvents.LoginGifts())
    steps.push_back({day->desc,
                     "",
                     {day->days, g_HolidayEvents.logindays, day->days,
                      g_HolidayEvents.claimedDays.contains(day->days), day->items}});
  return steps;
}

void ShowStep(Ref row, const RewardRow& step) {
  ShowClaim(row, step.claim);
  row[0]->text = step.text;
  row["Count"]->text = step.claim.claimed ? "" : step.progress;
  row["Count"]->color = kUsual;
  for (const char* ofPack : {"Vip", "OldPrice", "BtnBuy"}) row[ofPack]->active = false;
}

void ShowPack(Ref row, const SpecialOffer& pack) {
  const bool isLeft = pack.buytimes > 0, hasVip = g_Hero.viplv >= pack.vip;
  ShowClaim(row, {.goal = 1, .prize = pack.rewardItem, .ahead = Claim::Nothing});
  row[0]->text = pack.desc;
  row["Count"]->text = Format("(%d/%d)", pack.buytimes, pack.times);
  row["Count"]->color = isLeft ? kEnough : kShort;
  Ref vip = row["Vip"], oldPrice = row["OldPrice"], buy = row["BtnBuy"];
  vip->active = pack.vip > 0;
  vip->text = GameMessage("DiscountShopVipLimit", pack.vip);
  vip->color = hasVip ? kUsual : kShort;
  oldPrice->active = buy->active = true;
  oldPrice->text = GameMessage("ORIGINAL_PRICE") + std::to_string(pack.costPrice);
  buy->enabled = isLeft && hasVip;
  Show(row["Price"], Cost().Diamonds(pack.diamond));
}

}  // namespace

class CChargeListPage : public Page {
 public:
  void Draw() override;
  void OnButtonClick();
  void OnBuy();
  CALLS(CChargeListPage, OnButtonClick, OnBuy)

 private:
  const ListTab* shown = nullptr;
};
CChargeListPage g_ChargeListPage;

void CChargeListPage::Draw() {
  if (!ShownList()) return;
  if (std::exchange(shown, ShownList()) != ShownList()) ScrollTo(m_wnd[List], 0);
  const int event = ShownList()->event;
  m_wnd[Title]->texture = UIHelper::GetTexture(ShownList()->picture);
  ShowEventEnd(m_wnd[EndsIn], event);
  const std::vector<ChargeTier> singles = g_ChargeEvents.Tiers(ActivityType::SingleCharge);
  m_wnd[SeveralTimes]->active =
      event == ActivityType::SingleCharge && !singles.empty() && singles[0].times > 1;
  if (event == ActivityType::SpecialOffer || event == ActivityType::DiscountShop)
    return Fill(m_wnd[List], g_WelfActivityMgr.offers[event], ShowPack);
  std::vector<RewardRow> steps = event == ActivityType::HolidayLogin ? LoginSteps() : TierSteps(event);
  if (event != ActivityType::Holiday)
    std::ranges::stable_sort(steps, {}, [](const RewardRow& step) {
      return step.claim.claimed ? 2 : step.claim.IsClaimable() ? 0 : 1;
    });
  Fill(m_wnd[List], steps, ShowStep);
}

void CChargeListPage::OnButtonClick() {
  ONCE();
  auto step = Tapped<RewardRow>();
  if (!step || !ShownList() || step->claim.claimed || !GLPrecheckBag(step->claim.prize)) return;
  if (step->claim.IsClaimable()) ShownList()->ask(int(step->claim.id));
  else GoTo("Charge");
}

void CChargeListPage::OnBuy() {
  ONCE();
  auto pack = Tapped<SpecialOffer>();
  if (!pack || !ShownList() || pack->buytimes <= 0 || !GLPrecheckBag(pack->rewardItem)) return;
  if (Cost().Vip(pack->vip).Diamonds(pack->diamond).Pay()) ShownList()->ask(pack->id);
}

/// The day's reward, and boxes for who tops up for days on end.
class CContinuousChargePage : public Page {
 public:
  void Draw() override;
  void GetDailyReward() {
    ONCE();
    if (g_ContineCharge.IsTodayHasCharge() && !g_ContineCharge.isGet) g_MsgCharge.QusetConutinechargeDaily();
  }
  void OnClickBox(int place);
  void OnCloseBox() { m_wnd["PrizeBox"]->active = false; }
  CALLS(CContinuousChargePage, GetDailyReward, OnClickBox, OnCloseBox)

 private:
  void ShowBox(const ActivelyChargeTemplate& box);
};
CContinuousChargePage g_ContinuousChargePage;

void CContinuousChargePage::Draw() {
  const ActivelyChargeTemplate* today = g_ContineCharge.Today();
  if (!today && g_ContineCharge.type)
    logerror(Format("ActivelyChargeTemplate not has days of %d", g_ContineCharge.openDays));
  for (Ref part : m_wnd->children)  // what the day asks for has to be known
    part->active = today && (part->name != "PrizeBox" || part->active);
  if (!today) return;
  m_wnd[0]->text = g_WelfarePanel.Chosen() ? g_WelfarePanel.Chosen()->detail : "";
  ShowEventEnd(m_wnd[1], ActivityType::ContinuousChare);
  ItemCard::ShowItems(m_wnd[2], today->price);
  const bool hasCharged = g_ContineCharge.IsTodayHasCharge();
  m_wnd["BtnGo"]->active = !hasCharged;
  m_wnd["BtnClaim"]->active = hasCharged && !g_ContineCharge.isGet;
  m_wnd["Claimed"]->active = hasCharged && g_ContineCharge.isGet;
  m_wnd[6]->text = GameMessage("ContinueChargeHasChargeMoney", g_ContineCharge.rmb);
  m_wnd[7]->text = GameMessage("ContinueChargeNeedChargMoney", today->rmb);
  m_wnd[11]->text = GameMessage("ContinueChargeHasChargeDays", g_ContineCharge.days);

  Claims boxes;
  for (const ActivelyChargeTemplate* box : g_ContineCharge.Boxes())
    boxes.push_back({box->days,
                     g_ContineCharge.days,
                     box->days,
                     g_ContineCharge.coutineGets.contains(box->days),
                     {box->conPrice.front()}});
  ShowBoxes(m_wnd[9], m_wnd[8], boxes);
  for (std::size_t i = 0; i < std::min(boxes.size(), m_wnd[8]->children.size()); ++i)
    m_wnd[8]->children[i]["Days"]->text = GameMessage("ContinueChargeDays", boxes[i].goal);
}

void CContinuousChargePage::OnClickBox(int place) {
  const auto boxes = g_ContineCharge.Boxes();
  if (place < 1 || place > std::ssize(boxes)) return;
  const ActivelyChargeTemplate& box = *boxes[std::size_t(place - 1)];
  if (!g_ContineCharge.IsBoxReady(box)) return ShowBox(box);
  ONCE();
  g_MsgCharge.QusetConutinechargeBox(box.days);
}

void CContinuousChargePage::ShowBox(const ActivelyChargeTemplate& box) {
  // A single thing tells about itself.
  if (box.conPrice.size() == 1) return ShowTips("TipsItemMiniPanel", box.conPrice.front().id);
  m_wnd["PrizeBox"]->active = true;
  m_wnd["PrizeTitle"]->text = GameMessage("ContinueChargeDaysRewards", box.days);
  ItemCard::ShowItems(m_wnd["PrizeOfBox"], box.conPrice);
}

/// Events that need no more than their rules: every top-up brings more.
class CWelfareRulesPage : public Page {
 public:
  void Draw() override {
    const WelfareTemplate* tab = g_WelfarePanel.Chosen();
    if (!tab) return;
    m_wnd[0]->text = tab->name;
    m_wnd[2]->text = tab->detail;
    const bool isReturn = tab->type == WELF_TYPE::chargeReturn;
    m_wnd["Time"]->active = isReturn;
    if (isReturn)
      Countdown(m_wnd[1], g_WelfActivityMgr.GetEventEnd(ActivityType::ChargeReturn), "ChargeActivityTime2",
                TimeLeft::Event);
  }
};
CWelfareRulesPage g_WelfareRulesPage;

namespace {

const WelfarePage kPages[] = {{7,
                               "ChargeListPage",
                               {WELF_TYPE::TotalCharge, WELF_TYPE::ChargeSingle, WELF_TYPE::HolidayCharge,
                                WELF_TYPE::HolidayLogin, WELF_TYPE::SpecialOffer, WELF_TYPE::DiscountShop}},
                              {11, "ContinuousChargePage", {WELF_TYPE::CoutinueCharge}},
                              {16, "WelfareRulesPage", {WELF_TYPE::ChargeHappy, WELF_TYPE::chargeReturn}}};

}  // namespace
