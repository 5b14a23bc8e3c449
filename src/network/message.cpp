#include "network/message.h"

#include <algorithm>
#include <map>

#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "host/client.h"
#include "host/panels.h"
#include "host/scripthelp.h"
#include "logic/channel.h"
#include "logic/hero.h"

namespace {

std::map<int, Message*>& Classes() {
  static std::map<int, Message*> classes;
  return classes;
}

void ForEachClass(auto call) {
  for (auto& [type, message] : Classes()) std::invoke(call, *message);
}

Request request;
std::map<MsgEndEventType, std::function<void()>> endEvents;

constexpr std::string_view kMask = "***";
constexpr std::string_view kSecrets[] = {"token",       "userToken",   "sign", "bindtoken", "account",
                                         "bindaccount", "deviceidfa", "imei"};

void Log(const boost::json::object& data) {
  JsonValue masked = WithoutSecrets(data);
  log("Send Data : " + Json(masked).Dump());
}

/// The developer's load test sends every request several times.
int Copies() {
  if (!ConstantTemplate.SERVER_TEST_OPEN || !IsDeveloper()) return 1;
  return std::clamp(ConstantTemplate.SERVER_TEST_OPEN_SEND_TIMES, 1, 1000);
}

void Handle(const Json& reply) {
  auto found = Classes().find(reply["MsgType"].As<int>());
  if (found == Classes().end()) return;
  Message& message = *found->second;
  int action = reply["Action"].As<int>();
  int code = reply["errorcode"].As<int>();
  if (code != 0) log(Format("msgType:%d errorcode:%d", message.type, code));
  if (code >= 1000 && !message.TreatsError(action)) {
    MessageBoxPanel::ShowMessage(GetErrorString(code));
    ScriptHelp::ForgetLastClick();
    message.OnRefused(action);
  } else {
    message.Process(reply);
  }
}

bool Failed(const Json& reply) {
  if (!reply["errmsg"]) return false;
  logerror(Format("MsgType[%d] Action[%d]:%s", reply["MsgType"].Int(), reply["Action"].Int(), reply["errmsg"].Text()));
  return true;
}

void Dispatch(const Json& message) {
  std::int64_t code = message["errorcode"].Int();
  if (code > 0 && code < 1000) return;
  // A nested reply is handled whatever its code; only a failure ends the chain.
  for (Json reply = message; reply.Size() > 0 && !Failed(reply); reply = reply["othermsg"]) Handle(reply);
  for (auto& [kind, call] : std::exchange(endEvents, {})) call();
}

}  // namespace

Message::Message(int type) : type(type) {
  if (Classes().emplace(type, this).second) return;
  std::fprintf(stderr, "two message classes have the type %d\n", type);
  std::abort();
}

Request& Message::Begin(int action) {
  request.data.clear();
  return request.append("MsgType", type).append("Action", action);
}

void TellHour(int hour) { ForEachClass([=](Message& message) { message.OnHour(hour); }); }
void TellNewDay() { ForEachClass(&Message::OnNewDay); }
void TellReconnect() { ForEachClass(&Message::OnReconnect); }
void TellReLogin() { ForEachClass(&Message::OnReLogin); }

void SendMsg() {
  if (!g_Hero.token.empty()) request.append("token", g_Hero.token);
  SendTcpJsonMsg();
}

void SendTcpJsonMsg() {
  Log(request.data);
  JsonValue data = request.data;
  std::string text = Json(data).Dump();
  for (int i = 0; i < Copies(); ++i) ScriptHelp::SendTcpJsonMsg(text);
}

void SendCPPMsg() {
  JsonValue data = request.data;
  for (int i = 0; i < Copies(); ++i) ScriptHelp::SendToCPP(Json(data).Dump());
}

void PushMsgEndEvent(MsgEndEventType kind, std::function<void()> call) {
  if (!call) return logerror("funCall is nil !");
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
  std::optional<JsonValue> value = ParseJson(text, &reason, &memory);
  // What was cut off may be the credentials, so the text itself stays out of the log.
  if (!value) return logerror(Format("a message of %d bytes is no JSON: %s", text.size(), reason));
  if (!Json(*value).IsObject() || Json(*value).Size() == 0) return logerror("msg data is nil!");
  Dispatch(*value);
}
