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

constexpr int LOGIN = 1, LOGIN_BEGIN = 1, LOGIN_OVER = 10;

std::string account;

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
  if (rule == std::pair(LOGIN, LOGIN_BEGIN)) LoadAccount(ask["account"].Text());
  auto answer = Rules().find(rule);
  if (answer == Rules().end()) return;
  answer->second(ask);
  if (rule == std::pair(LOGIN, LOGIN_OVER))
    for (auto [order, tell] : Greetings()) tell();
  SaveAccount();
}

}  // namespace

Belonging::Belonging(std::string_view name) : name(name) { Belongings().push_back(this); }

Answers::Answers(int type, int action, void (*answer)(Json)) { Rules()[{type, action}] = answer; }

AtLogin::AtLogin(void (*tell)(), Order order) { Greetings().emplace(order, tell); }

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
  Demo::isRunning = true;
  ScriptHelp::onRequest = [others = ScriptHelp::onRequest](std::string_view text) {
    if (others) others(text);
    Demo::OnRequest(text);
  };
}
CALLABLE_FUNCTION(StartDemoServer);
