#include "demo/server.h"

#include <map>

#include "host/calls.h"
#include "host/scripthelp.h"
#include "ui/main/cityevent.h"
#include "ui/main/destinations.h"

namespace Demo {

namespace {

std::vector<Belonging*>& Belongings() {
  static std::vector<Belonging*> all;
  return all;
}

std::map<std::pair<int, int>, void (*)(Json)>& Rules() {
  static std::map<std::pair<int, int>, void (*)(Json)> rules;
  return rules;
}

std::multimap<AtLogin::Order, void (*)()>& Greetings() {
  static std::multimap<AtLogin::Order, void (*)()> greetings;
  return greetings;
}

std::vector<void (*)()>& Mornings() {
  static std::vector<void (*)()> mornings;
  return mornings;
}

constexpr int LOGIN = 1, LOGIN_BEGIN = 1, LOGIN_OVER = 10, TIME = 121, NEW_DAY = 5;

std::string account;
bool isIn = false;  ///< the account's login is over

struct Calendar {
  int day = 0;  ///< on which he was here last
};
Kept<Calendar> calendar("calendar");

/// False when he has been here today.
bool BeginsDay() {
  const std::tm now = ScriptHelp::LocalTime(Now());
  const int today = now.tm_year * 366 + now.tm_yday;
  if (std::exchange(calendar->day, today) == today) return false;
  for (auto begin : Mornings()) begin();
  return true;
}

std::string PreferenceOf(const std::string& name) { return "DemoAccount:" + name; }

void LoadAccount(const std::string& name) {
  account = name;
  JsonValue saved = ParseJson(ScriptHelp::GetPreference(PreferenceOf(name))).value_or(JsonValue());
  for (Belonging* belonging : Belongings()) belonging->Load(Json(saved)[belonging->name]);
}

void SaveAccount() {
  Message all;
  for (Belonging* belonging : Belongings()) all[belonging->name] = belonging->Save();
  ScriptHelp::SetPreference(PreferenceOf(account), Dump(all));
}

void OnRequest(std::string_view text) {
  JsonValue request = ParseJson(text).value_or(JsonValue());
  Json ask = request;
  std::pair rule(ask["MsgType"].As<int>(), ask["Action"].As<int>());
  if (rule == std::pair(LOGIN, LOGIN_BEGIN)) isIn = false, LoadAccount(ask["account"].Text());
  auto answer = Rules().find(rule);
  if (answer == Rules().end()) return;
  answer->second(ask);
  if (rule == std::pair(LOGIN, LOGIN_OVER)) {
    isIn = true;
    BeginsDay();
    for (auto [order, tell] : Greetings()) tell();
  }
  SaveAccount();
}

/// Who plays on past midnight hears of the new day.
void WatchClock() {
  ScriptHelp::Later(WatchClock);
  if (!isIn || !BeginsDay()) return;
  Send(TIME, NEW_DAY);
  SaveAccount();
}

}  // namespace

Belonging::Belonging(std::string_view name) : name(name) { Belongings().push_back(this); }

Answers::Answers(int type, int action, void (*answer)(Json)) { Rules()[{type, action}] = answer; }

AtLogin::AtLogin(void (*tell)(), Order order) { Greetings().emplace(order, tell); }
AtNewDay::AtNewDay(void (*begin)()) { Mornings().push_back(begin); }

void Send(int type, int action, Message rest) {
  Message message{{"MsgType", type}, {"Action", action}};
  for (auto& [key, value] : rest) message.insert_or_assign(key, std::move(value));
  ScriptHelp::Receive(Dump(message));
}

void Reply(Json ask, Message rest) {
  Send(ask["MsgType"].As<int>(), ask["Action"].As<int>(), std::move(rest));
}

void Refuse(Json ask, int code) { Reply(ask, {{"errorcode", code}}); }

namespace {

bool isRunning = false;

/// What nothing in the game leads to yet is found in a menu behind the city.
const Destination wayToMenu("DemoMenu", {}, "DemoPanel");
const CityEvent menu(
    {.place = 1000, .icon = "icon_option", .name = "DemoMenu", .way = "DemoMenu", .isOn = [] {
       return isRunning;
     }});

}  // namespace

double Now() { return ScriptHelp::DeviceTime(); }

}  // namespace Demo

/// The demo's play starts the server with it.
void StartDemoServer() {
  if (!std::exchange(Demo::isRunning, true)) Demo::WatchClock();
  ScriptHelp::onRequest = [others = ScriptHelp::onRequest](std::string_view text) {
    if (others) others(text);
    Demo::OnRequest(text);
  };
}
CALLABLE_FUNCTION(StartDemoServer);
