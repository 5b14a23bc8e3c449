/*
 * Takes in the messages of the festival events: wheel, eggs and hammers, login days, exchange and
 * the draw event. Process sets their end times and stores their data with the logic objects, which
 * the windows show. OnSecond ends the draw event when its time is up, and OnNewDay moves the daily
 * parts on.
 */
#include "network/msgfestival.h"

#include "data/gamemessage.h"
#include "data/itemtables.h"
#include "host/panels.h"
#include "host/scripthelp.h"
#include "lib/clock.h"
#include "logic/contests.h"
#include "logic/diamondwheel.h"
#include "logic/holidayevents.h"
#include "logic/smashegg.h"
#include "logic/welfactivitymgr.h"
#include "ui/welfare/panelwelfare.h"
#include "ui/welfare/smasheggpage.h"

namespace {

using namespace ActivityType;

/// The wheel is closed a little before the server takes no more turns.
constexpr double kWheelMargin = 2;

/// Topping up has brought them.
void TakeHammers(const Items& hammers) {
  std::string text;
  for (const Item& item : hammers) {
    auto* row = Template::GetItemTemplate(item.id);
    // An item without a template adds no hammers and no text.
    if (!row) continue;
    g_SmathEgg.senttimes += item.count;
    text = GameMessage("ChargeSucessGetHammer", row->name, item.count);
  }
  // The message waits 0.6 seconds, so the text is captured by value: this function has returned by
  // then.
  if (!text.empty()) ScriptHelp::StartCoroutine({0.6, [text] { MessageBoxPanel::ShowMessage(text); }});
}

/// All of them, or some more for who looks on.
void TakeEggNotices(const Json& reply) {
  const auto news = reply["Log"].As<std::vector<EggNotice>>();
  auto& known = g_SmathEgg.smashEggNotices;
  // Without "IsAdd" set, the list is replaced. Otherwise the news goes in front: a, b with news c,
  // d becomes c, d, a, b. With no welfare panel the additions are dropped.
  if (reply["IsAdd"].Int() == 0) return void(known = news);
  if (!g_WelfarePanel) return;
  known.insert(known.begin(), news.begin(), news.end());
  g_SmashEggPage.AddShowNotices(news);
}

}  // namespace

void CMsgFestival::Process(const Json& reply) {
  const double remain = reply["remain"].Number();
  switch (reply["Action"].Int()) {
    case DIAMOND_WHEEL_INFO:
      // With 10 seconds left the wheel has 8. From 2 down it counts as over, and the wins are
      // cleared below.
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
    // The end is kept as a point in server time, and 0 stands for no event: at 1000 with 60 left
    // it is 1060.
    case EGG_OFF: g_Contests.gachaEnd = remain > 0 ? Time.GetServerTime() + remain : 0; break;
  }
}

void CMsgFestival::OnSecond(double now) {
  // The first call at or after the end sets it to 0 before redrawing, so this happens once per
  // event.
  if (g_Contests.gachaEnd == 0 || now < g_Contests.gachaEnd) return;
  g_Contests.gachaEnd = 0;
  DrawWindows();
}

void CMsgFestival::OnNewDay() {
  g_SmathEgg.NextDay();
  g_HolidayEvents.NextDay();
}
