// The road of a message. A message class per feature builds its requests and reads its replies and pushes.
#pragma once

#include <functional>
#include <string_view>

#include "host/scripthelp.h"
#include "lib/json.h"
#include "network/request.h"

/// The types of messages. A number is used by name where other features send on it.
namespace MSGTYPE {
enum Type {
  LOGIN = 1, STAGE = 3, MAIL = 4, WORLDBOSS = 17, BAG = 100, ATTR = 105, TEAM = 106, WARRIOR = 107,
  HOLYBAG = 108,
  SHOP = 109, ACTIVITY = 110, QUEST = 111, PYNOTE = 112, FRIEND = 114, ARENA = 120, TIME = 121, Rank = 126,
  EGG = 127,
  EXPEDITION = 130, OPENAWARD = 131, LIVE = 133, TEAMEQUIP = 134, TITLE = 135, CLUB = 138, PK = 140,
  TURNTABLE = 141,
  WELF = 144, PLUNDER = 145, GEM = 146, WEAPON = 152, ACHIEVEMENT = 153, SAVVY = 154, SECONDTEAM = 155,
  HERORUNE = 156,
  LORD = 158, MAGIC = 159, MOTOR = 160, HEROCHANGE = 161, HEROSTAGE = 162, SUPREME = 163, SECRETAREA = 164,
  CHRISTMAS = 165, SUPERHERO = 166, SERVERPK = 167, GUAJI = 301, EQUIPFORGE = 302, GM = 1001, CHAT = 1004,
};
}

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

/// Sends the request under construction, with the session's token.
Request& SendMsg();
/// The same without the token.
Request& SendTcpJsonMsg();
/// Over the second channel, without the token.
Request& SendCPPMsg();

class Message {
 public:
  explicit Message(int type);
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

  /// Starts a request that is told in several steps; what was not sent is lost.
  Request& Begin(int action);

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
enum class MsgEndEventType { RecordUpLevelInfo, PlayerInfo, Heroes, Windows };
void PushMsgEndEvent(MsgEndEventType kind, std::function<void()> call);

/// A copy in which the values of credentials, at any depth, are masked: for logs and dumps.
JsonValue WithoutSecrets(const JsonValue& value);
