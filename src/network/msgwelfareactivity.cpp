#include "network/msgwelfareactivity.h"

#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "data/itemtables.h"
#include "host/client.h"
#include "host/panels.h"
#include "lib/clock.h"
#include "logic/chargeevents.h"
#include "logic/contests.h"
#include "logic/continuouscharge.h"
#include "logic/diamondwheel.h"
#include "logic/funds.h"
#include "logic/hero.h"
#include "logic/holidayevents.h"
#include "logic/smashegg.h"
#include "logic/welfactivitymgr.h"
#include "ui/charge/charge.h"
#include "ui/welfare/panelwelfare.h"
#include "ui/welfare/smasheggpage.h"
#include "ui/window.h"

namespace {

using namespace ActivityType;

/// The wheel is closed a little before the server takes no more turns.
constexpr double kWheelMargin = 2;

void TakeFirstCharge(int rmb) {
  auto& tiers = ConstantTemplate.CHARGE_RMB;
  const auto tier = std::size_t(std::ranges::find(tiers, rmb) - tiers.begin());
  if (tier < std::min(tiers.size(), g_Hero.chargePrizeGet.size())) g_Hero.chargePrizeGet[tier] = true;
}

/// Topping up has brought them.
void TakeHammers(const Items& hammers) {
  std::string text;
  for (const Item& item : hammers) {
    auto* row = Template::GetItemTemplate(item.id);
    if (!row) continue;
    g_SmathEgg.senttimes += item.count;
    text = GameMessage("ChargeSucessGetHammer", row->name, item.count);
  }
  if (!text.empty()) ScriptHelp::StartCoroutine({0.6, [text] { MessageBoxPanel::ShowMessage(text); }});
}

/// All of them, or some more for who looks on.
void TakeEggNotices(const Json& reply) {
  const auto news = reply["Log"].As<std::vector<EggNotice>>();
  auto& known = g_SmathEgg.smashEggNotices;
  if (reply["IsAdd"].Int() == 0) return void(known = news);
  if (!g_WelfarePanel) return;
  known.insert(known.begin(), news.begin(), news.end());
  g_SmashEggPage.AddShowNotices(news);
}

void SetOffers(int kind, const Json& reply) {
  if (!reply["remaintime"] || !reply["type"] || !reply["info"]) return;
  g_WelfActivityMgr.LoadSpecialInfo(kind, reply["type"].As<int>(), reply["remaintime"].Number(),
                                    reply["info"].As<std::map<int, int>>());
}

}  // namespace

Request& CMsgWelfareActivity::QuestBuyGrowthFund() { return Ask(GROWTH_FUND_BUY); }

void CMsgWelfareActivity::Process(const Json& reply) {
  ProcessOffers(reply);
  ProcessCharges(reply);
  ProcessContests(reply);
  ProcessDraws(reply);
}

void CMsgWelfareActivity::ProcessOffers(const Json& reply) {
  switch (reply["Action"].Int()) {
    case WELFCARD_INFO:
      if (reply["info"]) g_WelfActivityMgr.cards.clear();
      [[fallthrough]];
    case WELFCARD_BUY:
    case WELFCARD_CLAIM:
      for (const WelfCardInfo& card : reply["info"].As<std::vector<WelfCardInfo>>())
        g_WelfActivityMgr.UpdateCardInfo(card);
      break;
    case SPECIAL_OPEN: g_WelfActivityMgr.ClearSpecialInfo(ActivityType::SpecialOffer); [[fallthrough]];
    case SPECIAL_INFO: SetOffers(ActivityType::SpecialOffer, reply); break;
    case SPECIAL_CLOSE: g_WelfActivityMgr.ClearSpecialInfo(ActivityType::SpecialOffer); break;
    case DISCOUNT_OPEN: g_WelfActivityMgr.ClearSpecialInfo(ActivityType::DiscountShop); [[fallthrough]];
    case DISCOUNT_INFO: SetOffers(ActivityType::DiscountShop, reply); break;
    case DISCOUNT_CLOSE: g_WelfActivityMgr.ClearSpecialInfo(ActivityType::DiscountShop); break;
    case VIP_SPECIAL:
      if (Json left = reply["remain"]) g_WelfActivityMgr.SetEventTime(ActivityType::VIPSpecial, left.Number());
      break;
    case GROWTH_FUND_LOGIN:
      if (Take(reply, "info", g_GrowthFund.info)) g_GrowthFund.bought = true;
      g_GrowthFund.reminds = g_GrowthFund.hasNewDay;
      break;
    case GROWTH_FUND_GET_PRIZE: g_GrowthFund.info.insert(Asked()["id"].As<int>()); break;
    case GROUP_BUYING_CLAIM: g_GoupBuy.bluk.insert(Asked()["pos"].As<int>()); break;
    case GROUP_BUYING_INFO:
      if (!reply["nums"] || !Take(reply["Infos"], "bluk", g_GoupBuy.bluk)) break;
      [[fallthrough]];
    case GROUP_BUYING_TOTLE: Take(reply, "nums", g_GoupBuy.chargeNums); break;
    case GROWTH_FUND_BUY:
      g_GrowthFund.bought = true;
      Tell("GROWTH_FUND_BOUGHT");
      break;
  }
}

void CMsgWelfareActivity::ProcessCharges(const Json& reply) {
  const double remain = reply["remain"].Number();
  switch (reply["Action"].Int()) {
    case SINGLE_CHARGE: g_ChargeEvents.Set(SingleCharge, reply); break;
    case TOTAL_CHARGE: g_ChargeEvents.Set(TotalCharge, reply); break;
    case HOLIDAY: g_ChargeEvents.Set(Holiday, reply); break;
    case DIAMOND_TOTAL: g_ChargeEvents.Set(DiamondTotal, reply); break;
    case CHARGE_REBATE_MAIL: g_WelfActivityMgr.SetEventTime(ChargeReturn, remain); break;
    case CHARGE_STATUS:
      for (int rmb : reply["firstcharge"].As<std::vector<int>>()) TakeFirstCharge(rmb);
      break;
    case CONTINUETOP_UPINFO:
      if (remain > 0) g_ContineCharge.SetInfo(reply);
      [[fallthrough]];
    case CONTINUEOPEN: g_WelfActivityMgr.SetEventTime(ContinuousChare, remain); break;
    case ACTIVITCHARGEHAPPY:
      g_WelfActivityMgr.SetEventTime(ChargeHappy, remain);
      Take(reply, "info", g_Charges.chargeData);
      break;
  }
}

void CMsgWelfareActivity::ProcessContests(const Json& reply) {
  const int contest = reply["activetype"].As<int>();
  const double remain = reply["remain"].Number();
  auto& parades = g_Contests.parades;
  switch (reply["Action"].Int()) {
    case LEVEL_PARADE: g_WelfActivityMgr.SetEventTime(LevelRank, reply["remaintime"].Number()); [[fallthrough]];
    case LEVEL_PARADE_INFO: Merge(parades[CContests::Level], reply); break;
    case FIGHT_PARADE: g_WelfActivityMgr.SetEventTime(FightRank, reply["remaintime"].Number()); [[fallthrough]];
    case FIGHT_PARADE_INFO: Merge(parades[CContests::FightPower], reply); break;
    case CHARGE_RANK:
      g_WelfActivityMgr.SetEventTime(ChargeRank, remain);
      Take(reply, "type", g_Contests.chargeRankType);
      break;
    case CHARGE_RANK_INFO:
      Take(reply, "glory", g_Contests.chargeRank);
      Take(reply, "mycharge", g_Contests.myCharge);
      break;
    case ACTIVESOPENINFO:
      if (remain > 0) Take(reply, "data", g_Contests.data[contest]);
      [[fallthrough]];
    case ACTIVESOPEN: g_WelfActivityMgr.SetEventTime(AllActivity, remain, contest); break;
    case ACTIVESOPENRANK: Take(reply, "rankinfo", g_Contests.ranks[contest]); break;
  }
}

void CMsgWelfareActivity::ProcessDraws(const Json& reply) {
  const double remain = reply["remain"].Number();
  switch (reply["Action"].Int()) {
    case DIAMOND_WHEEL_INFO:
      g_WelfActivityMgr.SetEventTime(DiamondTurntable, remain - kWheelMargin);
      Take(reply, "type", g_DiamondWheel.type);
      Take(reply["data"], "times", g_DiamondWheel.turns);
      if (remain <= kWheelMargin) g_DiamondWheel.wins.clear();
      break;
    case DIAMOND_WHEEL_WIN: g_DiamondWheel.AddWin(reply.As<WheelWin>()); break;
    case DIAMOND_WHEEL_WINS: Take(reply, "Log", g_DiamondWheel.wins); break;
    case SMASHEGGINFOLOGIN: g_SmathEgg.SetInfo(reply); break;
    case SMASH_EGG: Take(reply, "times", g_SmathEgg.eggRewardBase); break;
    case HAMMERS: TakeHammers(reply["Prize"].As<Items>()); break;
    case EGG_NOTICES: TakeEggNotices(reply); break;
    case FESTIVAL_LOGIN:
      g_WelfActivityMgr.SetEventTime(HolidayLogin, remain);
      Take(reply, "type", g_HolidayEvents.festivalType);
      g_HolidayEvents.logindays = reply["data"]["logindays"].As<int>();
      g_HolidayEvents.claimedDays = reply["data"]["prize"].As<std::set<int>>();
      break;
    case CHRISTMAS_GIFT:
      g_WelfActivityMgr.SetEventTime(HolidayExc, remain);
      Take(reply, "type", g_HolidayEvents.exchangeType);
      g_HolidayEvents.exchanged = reply["data"]["data"].As<std::map<int, int>>();
      break;
    case EGG_OFF:
      g_Contests.gachaEnd = remain > 0 ? Time.GetServerTime() + remain : 0;
      break;
  }
}

void CMsgWelfareActivity::OnSecond(double now) {
  const bool isGachaOver = g_Contests.gachaEnd > 0 && now >= g_Contests.gachaEnd;
  if (isGachaOver) g_Contests.gachaEnd = 0;
  if (g_WelfActivityMgr.EndEvents(now) || isGachaOver) DrawWindows();
}

void CMsgWelfareActivity::OnNewDay() {
  g_GrowthFund.hasNewDay = true;
  g_WelfActivityMgr.RefreshClaimTimes();
  g_ContineCharge.NextDay();
  g_SmathEgg.NextDay();
  g_HolidayEvents.NextDay();
}
