#include "network/message.h"

#include <algorithm>
#include <map>
#include <set>

#include "battle/stagemanager.h"
#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "host/client.h"
#include "host/panels.h"
#include "host/scripthelp.h"
#include "logic/channel.h"
#include "logic/hero.h"
#include "logic/session.h"
#include "network/wait.h"
#include "ui/window.h"

namespace {

constexpr int kOthers = -1;  ///< actions that no class names

/// By type and action.
std::map<std::pair<int, int>, Message*>& Classes() {
  static std::map<std::pair<int, int>, Message*> classes;
  return classes;
}

Message* ClassFor(const Json& reply) {
  const int type = reply["MsgType"].As<int>();
  auto found = Classes().find({type, reply["Action"].As<int>()});
  if (found == Classes().end()) found = Classes().find({type, kOthers});
  return found == Classes().end() ? nullptr : found->second;
}

void ForEachClass(auto call) {
  std::set<Message*> told;
  for (auto& [numbers, message] : Classes())
    if (told.insert(message).second) std::invoke(call, *message);
}

Request request;
const JsonValue* asked = nullptr;  ///< what the reply answers that is handled now

bool isHandling = false;  ///< a message, until what follows it has run
std::map<MsgEndEventType, std::function<void()>> endEvents;

constexpr std::string_view kMask = "***";
constexpr std::string_view kSecrets[] = {"token",   "userToken",   "sign",       "flag", "bindtoken",
                                         "account", "bindaccount", "deviceidfa", "imei"};

/// The developer's load test sends every request several times.
int Copies() {
  if (!ConstantTemplate.SERVER_TEST_OPEN || !IsDeveloper()) return 1;
  return std::clamp(ConstantTemplate.SERVER_TEST_OPEN_SEND_TIMES, 1, 1000);
}

/// The requests that a reply has ended.
struct Ended {
  std::list<Request> requests;
  Json reply;
  bool refused;
};

/// The request was refused: the player may try again at once.
Ended Refuse(const Json& reply) {
  ScriptHelp::ForgetLastClick();
  return {Request::TakeAnswered(reply, true), reply, true};
}

/// The message class treats the reply; `requests` are those that it answers.
Ended Process(std::list<Request> requests, const Json& reply) {
  asked = requests.empty() ? nullptr : &requests.front().Data();
  if (Message* message = ClassFor(reply)) message->Process(reply);
  asked = nullptr;
  return {std::move(requests), reply, false};
}

void Follow(std::vector<Ended>& ended) {
  for (Ended& one : ended) {
    for (Request& request : one.requests) request.Follow(one.reply, one.refused);
    // Rather a second request than a dead button.
    if (one.refused && one.requests.empty()) Request::LetGo(0, one.reply["MsgType"].As<int>());
  }
  isHandling = false;
  OnNews();
  for (auto& [kind, call] : std::exchange(endEvents, {})) call();
}

// Whoever asks for a fight gets it, also when the answer comes during another one. Then it waits, with what
// was asked, and is treated when the player is home.

struct Fight {
  std::list<Request> requests;
  JsonValue reply;
};
std::list<Fight> fights;
CLEARED_AT_LOGIN(fights);

/// Each feature has a name of its own for the record.
bool BringsFight(const Json& reply) {
  bool brings = false;
  reply.ForEach([&](std::string_view, Json member) { brings |= bool(member["Fight"]); });
  return brings;
}

bool CanFight() { return !StageManager.IsBusy() && !StageManager.IsStageLoading(); }

/// He has read what comes first: a level, rewards. These need a moment to open.
bool IsFreeToFight() {
  static const WindowTrait kFirst("first");
  static Timer moment;
  if (!CanFight() || !IsInGame() || kFirst.IsShowing()) moment = Timer(1);
  return moment.IsOver();
}

void BeginWhenFree() {
  if (fights.empty()) return;
  When("fight", IsFreeToFight, [] {
    Fight next = std::move(fights.front());
    fights.pop_front();
    isHandling = true;
    std::vector<Ended> ended;
    ended.push_back(Process(std::move(next.requests), next.reply));
    Follow(ended);
    DrawWindows();
    BeginWhenFree();
  });
}

Ended Handle(const Json& reply, bool silent) {
  const int code = reply["errorcode"].As<int>();
  if (code != 0) log(Format("msgType:%d errorcode:%d", reply["MsgType"].Int(), code));
  if (silent) return Refuse(reply);
  if (code >= 1000) {
    if (ClassFor(reply)) MessageBoxPanel::ShowMessage(GetErrorString(code));
    return Refuse(reply);
  }
  std::list<Request> requests = Request::TakeAnswered(reply, false);
  if (requests.empty() || CanFight() || !BringsFight(reply)) return Process(std::move(requests), reply);
  fights.push_back({std::move(requests), reply.Copy()});
  BeginWhenFree();
  return {{}, reply, false};
}

bool Failed(const Json& reply) {
  if (!reply["errmsg"]) return false;
  logerror(Format("MsgType[%d] Action[%d]:%s", reply["MsgType"].Int(), reply["Action"].Int(),
                  reply["errmsg"].Text()));
  return true;
}

/// Handles a message and the replies that it brought along.
void Dispatch(const std::vector<JsonValue>& replies) {
  std::int64_t code = Json(replies[0])["errorcode"].Int();
  // The server says no and not why: nothing is shown, and nothing else of the message counts.
  bool silent = code > 0 && code < 1000;
  isHandling = true;
  std::vector<Ended> ended;
  // A nested reply is handled whatever its code; only a failure ends the chain.
  for (const JsonValue& value : replies) {
    const Json reply = value;
    if (reply.Size() == 0) break;
    const bool failed = Failed(reply);
    ended.push_back(failed ? Refuse(reply) : Handle(reply, silent));
    if (failed || silent) break;
  }
  Follow(ended);
}

}  // namespace

Message::Message(int type, std::initializer_list<int> actions) : type(type) {
  bool isClear = actions.size() > 0 || Classes().emplace(std::pair(type, kOthers), this).second;
  for (int action : actions) isClear &= Classes().emplace(std::pair(type, action), this).second;
  if (isClear) return;
  std::fprintf(stderr, "two message classes treat the same of type %d\n", type);
  std::abort();
}

Request& Message::Begin(int action) { return request = Request(type, action); }

Request& Message::SendMsg() {
  if (!g_Hero.token.empty()) request.append("token", g_Hero.token);
  log("Send Data : " + Dump(WithoutSecrets(request.Data())));
  const std::string text = Dump(request.Data());
  Request& sent = Request::Keep(std::exchange(request, {}));
  Wait::OnSent(sent);
  for (int i = 0; i < Copies(); ++i) ScriptHelp::SendTcpJsonMsg(text);
  return sent;
}

Json Message::Asked() { return asked ? Json(*asked) : Json(); }

void TellHour(int hour) {
  ForEachClass([=](Message& message) { message.OnHour(hour); });
}
void TellNewDay() { ForEachClass(&Message::OnNewDay); }
void TellSecond(double now) {
  ForEachClass([=](Message& message) { message.OnSecond(now); });
}
void TellReconnect() {
  Wait::EndAll();
  Request::OnReconnect();
}
void TellReLogin() { ForEachClass(&Message::OnReLogin); }

void PushMsgEndEvent(MsgEndEventType kind, std::function<void()> call) {
  if (!call) return logerror("funCall is nil !");
  if (!isHandling) return call();
  endEvents.try_emplace(kind, std::move(call));
}

JsonValue WithoutSecrets(const JsonValue& value) {
  JsonValue masked = value;
  if (auto* object = masked.if_object())
    for (auto& member : *object) {
      bool secret = std::ranges::find(kSecrets, std::string_view(member.key())) != std::end(kSecrets);
      member.value() = secret ? JsonValue(kMask) : WithoutSecrets(member.value());
    }
  else if (auto* list = masked.if_array())
    for (JsonValue& element : *list) element = WithoutSecrets(element);
  return masked;
}

void ProcessTcpJsonMsg(std::string_view text) {
  if (text.empty()) return logerror("ProcessHttpMsg failed: no data recved");
  boost::json::monotonic_resource memory(text.size() + 4096);  // one message is one allocation
  std::string reason;
  std::optional<std::vector<JsonValue>> replies = ParseChain(text, "othermsg", &reason, &memory);
  // What was cut off may be the credentials, so the text itself stays out of the log.
  if (!replies) return logerror(Format("a message of %d bytes is no JSON: %s", text.size(), reason));
  const Json message = replies->front();
  if (!message.IsObject() || message.Size() == 0) return logerror("msg data is nil!");
  Dispatch(*replies);
}
