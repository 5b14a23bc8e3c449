#include "ui/chat/chat.h"

#include <algorithm>
#include <regex>

#include "data/constanttemplate.h"
#include "data/datadef.h"
#include "data/gamemessage.h"
#include "data/template/facetemplate.h"
#include "data/template/questtemplate.h"
#include "host/panels.h"
#include "host/scripthelp.h"
#include "lib/clock.h"
#include "lib/letters.h"
#include "lib/text.h"
#include "logic/functionopen.h"
#include "logic/hero.h"
#include "logic/questsystem.h"
#include "network/msgchat.h"
#include "network/msgquest.h"
#include "ui/gm/panelgm.h"
#include "ui/lists.h"
#include "ui/window.h"

CChatMemory g_ChatMemory;
CLEARED_AT_LOGIN(g_ChatMemory);
CChatLines g_ChatLines;
CLEARED_AT_LOGIN(g_ChatLines);

using namespace CHAT_TYPE;

namespace {

constexpr int kShortestName = 2, kLongestName = 7;
constexpr std::string_view kMarkup = "[]\\";
constexpr std::string_view kSigns = "#@`'<>\"_+ \t\n\v\f\r";

bool Refuse(const std::string& reason) {
  MessageBoxPanel::ShowMessage(reason);
  return false;
}

/// Emoji and rare signs, which the game's fonts lack.
bool HasLongCharacter(std::string_view text) {
  return std::ranges::any_of(text, [](char byte) { return static_cast<unsigned char>(byte) >= 0xF0; });
}

/// Somebody else's name with such a letter in it reads like the other one.
bool HasHiddenLetter(std::string_view text) {
  while (!text.empty())
    if (IsHidden(CodeOf(TakeLetter(text)))) return true;
  return false;
}

std::string WithoutColors(std::string_view text) {
  static const std::regex color(R"(\[([0-9a-fA-F]{6}|-)\])");
  return std::regex_replace(std::string(text), color, "");
}

std::string CountKey(int channel) { return Format("%dCurChatTime:%d:", g_Hero.uid, channel); }

}  // namespace

bool CheckTalkLimitCondition() {
  return g_Hero.GetLevel() >= ConstantTemplate.MinChatLevel &&
         g_Hero.GetVipLevel() >= ConstantTemplate.MinChatVipLevel;
}

bool CheckChat(int channel, std::string text) {
  const auto& limits = ConstantTemplate;
  if (g_PanelGM.CheckChat(text)) return false;
  if (channel != Whisper && !CheckTalkLimitCondition()) return Refuse(GameMessage("ui_Chat_LvLimit"));

  bool isOpenToAll = channel == World || channel == UniServer;
  bool isNewcomer = g_Hero.GetLevel() < limits.CheckChatLimitLevel &&
                    g_QuestSystem.mActivityPoint < limits.CheckChatLimitAct;
  int count = g_ChatMemory.GetCurChatTime(channel);
  if (isOpenToAll && isNewcomer) {
    if (++count > limits.CheckChatMaxTime)
      return Refuse(GameMessage("ChatLimitMessage", limits.CheckChatLimitLevel, limits.CheckChatLimitAct));
    g_ChatMemory.SetCurChatTime(channel, count);
  }

  bool isWatched = isOpenToAll || channel == Club || channel == Universe;
  if (limits.IsChatCheck && isWatched && g_ChatMemory.CheckChatMessage(channel, text, Time.GetServerTime())) {
    g_ChatMemory.SetCurChatTime(channel, std::max(count - 1, 0));
    return Refuse(GameMessage("FrequentlyChat"));
  }
  return true;
}

bool IsBattleChatChannelOpen(int channel) {
  return channel == UniServer || IsFunctionOpened(ConstantTemplate.WorldBattle, true);
}

void SendWorldMessage(std::string text) {
  const std::string shown = GameMessage("ChatLine", g_Hero.name, ScriptHelp::ReplaceHideWords(text));
  g_ChatLines.Add(WithoutMarkup(shown), true);
  // What is said gets no answer, so that a refusal means the last line, if it is the chat's own.
  g_MsgChat.SendWorldChat(text).Else([](const Json& refusal) {
    if (refusal["MsgType"]) g_ChatLines.TakeBack();
  });
}

void SendTalkWChannelOnceMsg() {
  auto* quest = g_QuestSystem.FindIncomplete(QUEST_TYPE::QUEST_DAILY_TALKWORLDCHANNEL);
  if (quest) g_MsgQuest.UpdateQuest(quest->idQuestType);
}

void ShowFaces(Ref grid) {
  Fill(grid, Rows<FaceTemplate>(), [](Ref cell, const FaceTemplate& face) { cell[0]->text = face.name; });
}

void TypeTappedFace(Ref input) {
  if (auto face = Tapped<FaceTemplate>()) input->text += face->name;
}

void GLAddServerChat(std::string_view text) {
  ScriptHelp::AddServerChat(WithoutBrackets(text));
  g_ChatLines.Add(WithoutBrackets(WithoutColors(text)));
}

bool CheckInputValueIsIllegal(std::string_view name) {
  if (name.empty()) return true;
  int length = Getutfstrlen(name);
  const char* reason = length < kShortestName                       ? "WarriorArt_CharacterShort"
                       : length > kLongestName                      ? "ErrorInputChar1"
                       : ScriptHelp::ReplaceHideWords(name) != name ? "ErrorInputChar2"
                       : name.find_first_of(kSigns) != name.npos    ? "ErrorInputChar3"
                       : name.find_first_of(kMarkup) != name.npos   ? "ErrorInputChar3"
                       : HasHiddenLetter(name)                      ? "ErrorInputChar3"
                       : HasLongCharacter(name)                     ? "ErrorInputChar4"
                                                                    : nullptr;
  return reason && !Refuse(GameMessage(reason));
}

std::optional<std::string> CleanInputValue(std::string_view text) {
  if (HasLongCharacter(text)) return Refuse(GameMessage("ErrorInputChar4")), std::nullopt;
  std::string clean = ScriptHelp::ReplaceHideWords(text);
  std::erase_if(clean, [](char letter) { return kSigns.find(letter) != kSigns.npos; });
  return clean;
}

bool CChatMemory::CheckChatMessage(int channel, const std::string& text, double now) {
  if (text.empty()) return false;
  auto [last, isFirst] = lastChatTime.try_emplace(channel, now);
  if (text != lastChatMessage || now - last->second > ConstantTemplate.ChatCheckTime) ChatRepeatT = 1;
  else if (!isFirst) ++ChatRepeatT;
  lastChatMessage = text;
  bool isRepeat = ChatRepeatT >= ConstantTemplate.ChatCheckCondition;
  if (!isRepeat) last->second = now;
  return isRepeat;
}

int CChatMemory::GetCurChatTime(int channel) const {
  return static_cast<int>(GLToNumber(ScriptHelp::GetPreference(CountKey(channel))));
}

void CChatMemory::SetCurChatTime(int channel, int count) {
  ScriptHelp::SetPreference(CountKey(channel), std::to_string(count));
}

void CChatLines::Add(std::string text, bool isOwn) {
  static int last = 0;
  all.push_back({++last, std::move(text), isOwn});
  if (std::ssize(all) > MAX_LINES) all.pop_front();
  DrawWindows();
}

void CChatLines::TakeBack() {
  auto own = std::ranges::find(all.rbegin(), all.rend(), true, &ChatLine::isOwn);
  if (own != all.rend()) all.erase(std::next(own).base());
  DrawWindows();
}
