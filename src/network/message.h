// The road of a message. A message class per feature builds its requests and reads its replies and pushes.
#pragma once

#include <functional>
#include <string_view>

#include "host/scripthelp.h"
#include "lib/json.h"
#include "network/request.h"

/// Sets a number, or whatever else a message tells: every message class reads by this. What the message
/// lacks, or what does not fit, leaves the old value; the latter is an error line.
template <class Value>
bool Take(const Json& message, const char* key, Value& to) {
  Json value = message[key];
  if (!value) return false;
  if (Read(value, to)) return true;
  logerror(Format("%s of the server does not fit", key));
  return false;
}

class Message {
 public:
  /// Several classes may have one type: each names the actions that it treats, and one has all others.
  explicit Message(int type, std::initializer_list<int> actions = {});
  Message(const Message&) = delete;
  virtual ~Message() = default;

  const int type;

  /// Handles a reply or push: tells the managers. What only the asker wants follows there, see request.h.
  virtual void Process(const Json& reply) = 0;

  /// The server renews goods and events at some hours of its day. Forgets what is remembered of them, and
  /// asks again if a window shows it.
  virtual void OnHour(int hour) { static_cast<void>(hour); }
  /// The server's next day has begun: what was used up yesterday is there again.
  virtual void OnNewDay() {}
  /// Another second of the game, by the server's clock. Whoever counts time down looks whether it is up.
  virtual void OnSecond(double now) { static_cast<void>(now); }
  /// The connection was lost, and the server had to open the session anew: what it pushed meanwhile is lost.
  virtual void OnReLogin() {}

 protected:
  /// Sends an action with keys, each followed by its value. What follows the answer is told to the result:
  ///
  ///   Request& CMsgGem::LevelUp(Id gem) { return Ask(GEM_LEVEL_UP, "id", gem); }
  template <class... More>
  Request& Ask(int action, const More&... keysAndValues) {
    Append(Begin(action), keysAndValues...);
    return SendMsg();
  }

  /// Starts a request that is told in several steps; what is not sent is lost.
  Request& Begin(int action);
  /// Sends it, with the session's token.
  static Request& SendMsg();

  /// While Process runs: the request that the reply answers, for what the reply does not name. Nothing for a
  /// push.
  static Json Asked();

 private:
  static void Append(Request&) {}
  template <class Value, class... More>
  static void Append(Request& request, const char* key, const Value& value, const More&... more) {
    Append(request.append(key, value), more...);
  }
};

// These call OnHour and its like of all classes, in the order of their types.
void TellHour(int hour);
void TellNewDay();
void TellSecond(double now);
void TellReLogin();
/// The connection was lost and is back: what was awaited will not come.
void TellReconnect();

/// What is left to do once all replies of a message have been handled, and what follows them has run. Each
/// kind runs once, lowest first; the first function that was given for a kind counts. While no message is
/// handled it runs at once.
enum class MsgEndEventType { RecordUpLevelInfo, Windows };
void PushMsgEndEvent(MsgEndEventType kind, std::function<void()> call);

/// A copy in which the values of credentials, at any depth, are masked: for logs and dumps.
JsonValue WithoutSecrets(const JsonValue& value);
