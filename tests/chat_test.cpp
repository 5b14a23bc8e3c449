#include "ui/chat/chat.h"

#include "data/constanttemplate.h"
#include "data/datadef.h"
#include "data/gamemessage.h"
#include "data/template/questtemplate.h"
#include "gametest.h"
#include "host/panels.h"
#include "host/scripthelp.h"
#include "logic/hero.h"
#include "logic/questsystem.h"

using namespace CHAT_TYPE;

namespace {

struct Chat : testing::Test {
  void SetUp() override {
    g_Hero.uid = ++player;
    g_Hero.level = 34;
  }

  static inline int player = 9'000'000;

  static std::string Toast() {
    if (MessageBoxPanel::unseen.empty()) return "";
    std::string toast = MessageBoxPanel::unseen.back();
    MessageBoxPanel::unseen.clear();
    return toast;
  }
  static bool Say(int channel) {
    static int line = 0;
    return CheckChat(channel, "line " + std::to_string(++line));
  }
};

}  // namespace

TEST_F(Chat, NewcomersMaySayTenLinesToAll) {
  g_QuestSystem.mActivityPoint = 99;
  for (int i = 0; i < 10; ++i) EXPECT_TRUE(Say(World) && Say(UniServer) && Say(Club)) << i;
  EXPECT_FALSE(Say(World) || Say(UniServer));
  EXPECT_EQ(Toast(), GameMessage("ChatLimitMessage", 35, 100));
  EXPECT_EQ(g_ChatMemory.GetCurChatTime(World), 10);
  g_ChatMemory = {};
  EXPECT_FALSE(Say(World)) << "the count outlives the session";
  g_QuestSystem.mActivityPoint = 100;
  EXPECT_TRUE(Say(World));
  g_QuestSystem.mActivityPoint = 0, g_Hero.level = 35;
  EXPECT_TRUE(Say(World));
  EXPECT_EQ(g_ChatMemory.GetCurChatTime(World), 10);
}

TEST_F(Chat, ALowLevelMayOnlyWhisper) {
  g_Hero.level = ConstantTemplate.MinChatLevel - 1;
  EXPECT_FALSE(Say(Club));
  EXPECT_EQ(Toast(), GameMessage("ui_Chat_LvLimit"));
  for (int i = 0; i < 5; ++i) EXPECT_TRUE(CheckChat(Whisper, "hello"));
}

TEST_F(Chat, TheSameTextForTheFourthTimeIsRefused) {
  for (int i = 0; i < 3; ++i) EXPECT_TRUE(CheckChat(World, "buy gold"));
  EXPECT_FALSE(CheckChat(World, "buy gold"));
  EXPECT_EQ(Toast(), GameMessage("FrequentlyChat"));
  EXPECT_EQ(g_ChatMemory.GetCurChatTime(World), 3) << "what was not said does not count";
  EXPECT_TRUE(CheckChat(Club, "hello")) << "another text on another channel";
  EXPECT_TRUE(CheckChat(World, "buy gold"));

  g_Hero.level = 40;
  ScriptHelp::Step(31);
  for (int i = 0; i < 3; ++i) EXPECT_TRUE(CheckChat(Universe, "buy gold"));
  EXPECT_FALSE(CheckChat(Universe, "buy gold"));
  EXPECT_EQ(g_ChatMemory.GetCurChatTime(Universe), 0) << "never below nothing, which would give lines away";
  ScriptHelp::Step(31);
  EXPECT_TRUE(CheckChat(Universe, "buy gold"));
}

TEST_F(Chat, DeveloperCommandsAreOrdinaryLinesToPlayers) {
  std::string sent;
  ScriptHelp::onRequest = [&](std::string_view request) { sent += request; };
  ConstantTemplate.SERVER_TEST_OPEN = true, ConstantTemplate.SERVER_TEST_OPEN_SEND_TIMES = 2;
  for (auto [key, value] :
       {std::pair{"ConfigChannelType", "Normal"}, {"Developer", "true"}, {"APlatform", "Android"}})
    ScriptHelp::SetConfig(key, value);
  EXPECT_TRUE(CheckChat(World, "/stage 12"));
  SendWorldMessage("hello");
  EXPECT_EQ(std::exchange(sent, ""), R"({"MsgType":1004,"Action":2,"type":2,"message":"hello"})")
      << "once, load test or not";
  ScriptHelp::SetConfig("APlatform", "WindowsPlayer");
  EXPECT_FALSE(CheckChat(World, "/stage 12"));
  EXPECT_EQ(sent,
            R"({"MsgType":1001,"Action":"34","stageid":12}{"MsgType":1001,"Action":"34","stageid":12})");
  EXPECT_TRUE(CheckChat(World, "/award 1 5"));
  EXPECT_TRUE(CheckChat(World, ""));
  ScriptHelp::SetConfig("ConfigChannelType", "");
  ConstantTemplate.SERVER_TEST_OPEN = false;
  ScriptHelp::onRequest = {};
}

TEST_F(Chat, SpeakingToAllCountsForItsQuest) {
  constexpr int kQuest = 3020;
  JsonValue row = {{"id", kQuest}, {"type", QUEST_TYPE::QUEST_DAILY_TALKWORLDCHANNEL}};
  ASSERT_EQ(g_Table<QuestTemplate>.Put(row), "");
  std::string sent;
  ScriptHelp::onRequest = [&](std::string_view request) { sent += request; };
  for (int status : {QUEST_STATUS::STATUS_COMPLETE, QUEST_STATUS::STATUS_IMCOMPLETE}) {
    EXPECT_EQ(sent, "");
    g_QuestSystem.AddQuestData({kQuest, status, 0});
    SendTalkWChannelOnceMsg();
  }
  EXPECT_EQ(sent, R"({"MsgType":111,"Action":3,"idQuestType":3020,"type":0,"data":0,"count":0})");
  ScriptHelp::onRequest = {};
}

TEST_F(Chat, Names) {
  const std::pair<const char*, const char*> names[] = {{"", ""},
                                                       {"a", "WarriorArt_CharacterShort"},
                                                       {"明", "WarriorArt_CharacterShort"},
                                                       {"abcdefgh", "ErrorInputChar1"},
                                                       {"外挂", "ErrorInputChar2"},
                                                       {"a b", "ErrorInputChar3"},
                                                       {"a_b", "ErrorInputChar3"},
                                                       {"明'", "ErrorInputChar3"},
                                                       {"[b]乙", "ErrorInputChar3"},
                                                       {"明\\n", "ErrorInputChar3"},
                                                       {"明\u200B乙", "ErrorInputChar3"},
                                                       {"明\xF0\x9F\x98\x80", "ErrorInputChar4"}};
  for (auto [name, reason] : names) {
    EXPECT_TRUE(CheckInputValueIsIllegal(name)) << name;
    EXPECT_EQ(Toast(), *reason ? GameMessage(reason) : "") << name;
  }
  for (const char* name : {"小明", "ab", "一二三四五六七"})
    EXPECT_FALSE(CheckInputValueIsIllegal(name)) << name;
}

TEST_F(Chat, LongerTextsAreCleaned) {
  EXPECT_EQ(CleanInputValue("join <us> 外挂 now_#1"), "joinus**now1");
  EXPECT_EQ(CleanInputValue("hi \xF0\x9F\x98\x80"), std::nullopt);
  EXPECT_EQ(Toast(), GameMessage("ErrorInputChar4"));
}

TEST_F(Chat, LinesOfTheServerHoldNoMarkup) {
  GLAddServerChat("[GM] hello");
  EXPECT_EQ(ScriptHelp::recorded.back().arguments, std::vector<std::string>{"[[-]GM] hello"});
}
