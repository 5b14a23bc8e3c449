// What a player may say, and what stands in the chat's window.
#pragma once

#include <deque>
#include <map>
#include <optional>
#include <string>
#include <string_view>

#include "host/calls.h"
#include "logic/session.h"

/// A line may be sent; if not, the player has read why.
bool CheckChat(int channel, std::string text);
/// The player has the level and the VIP level that the chat asks for.
bool CheckTalkLimitCondition();
/// Tells a player who is too low from which level on the channel opens.
bool IsBattleChatChannelOpen(int channel);
/// Says it to all. He reads it among the lines, unless the server refuses it.
void SendWorldMessage(std::string text);
/// The player has spoken to all: tells the quest that asks for it.
void SendTalkWChannelOnceMsg();
CALLABLE_FUNCTION(CheckChat);
CALLABLE_FUNCTION(IsBattleChatChannelOpen);
CALLABLE_FUNCTION(SendWorldMessage);
CALLABLE_FUNCTION(SendTalkWChannelOnceMsg);

/// What else the host asks and reports. Every level may talk, and no window of ours follows its
/// messages.
inline bool CheckTalkLimitLv() { return true; }
inline void OnWhisperMessage() {}
inline void OnGVEMessage() {}
inline void OnChatPanelTips() {}
CALLABLE_FUNCTION(CheckTalkLimitLv);
CALLABLE_FUNCTION(OnWhisperMessage);
CALLABLE_FUNCTION(OnGVEMessage);
CALLABLE_FUNCTION(OnChatPanelTips);

/// A line of the server in the chat; brackets in it are no markup.
void GLAddServerChat(std::string_view text);

/// A name that the player has typed will not do. He has read why, unless it is empty.
bool CheckInputValueIsIllegal(std::string_view name);
/// A longer text that the player has typed, with banned words masked and signs taken out. Nothing, and a
/// toast, when it holds characters that the game cannot show.
std::optional<std::string> CleanInputValue(std::string_view text);

/// What the player has said lately.
class CChatMemory {
 public:
  /// The same text over and over, whatever the channel.
  bool CheckChatMessage(int channel, const std::string& text, double now);

  // Lines sent to a channel while they are counted. The device keeps the numbers.
  int GetCurChatTime(int channel) const;
  void SetCurChatTime(int channel, int count);

 private:
  std::string lastChatMessage;
  int ChatRepeatT = 1;
  std::map<int, double> lastChatTime;  ///< by channel
};

extern CChatMemory g_ChatMemory;

struct ChatLine {
  int id;
  std::string text;
  bool isOwn;  ///< the player has said it, else the server has
};

/// The lines of the chat, the newest last. Brackets in them are no markup.
class CChatLines {
 public:
  static constexpr int MAX_LINES = 100;

  std::deque<ChatLine> all;

  void Add(std::string text, bool isOwn = false);
  void TakeBack();  ///< the last one that the player has said
};

extern CChatLines g_ChatLines;

// The faces that can be put into a line.
void ShowFaces(Ref grid);
void TypeTappedFace(Ref input);  ///< behind what stands there
