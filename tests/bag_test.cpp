// What no play can say: a full bag of runes, and things that only code can ask to be made.
#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "gametest.h"
#include "host/panels.h"
#include "host/scripthelp.h"
#include "logic/hero.h"
#include "logic/teamequipbag.h"
#include "ui/bag/panelbagtips.h"
#include "ui/bag/panelcompound.h"

namespace {

struct BagWindows : testing::Test {
  std::string sent;
  void SetUp() override {
    ScriptHelp::onRequest = [this](std::string_view request) { sent = request; };
  }
  void TearDown() override {
    ScriptHelp::onRequest = {};
    UIUtility::CloseAllPanels();
  }
  static std::string Toast() {
    return MessageBoxPanel::unseen.empty() ? "" : std::exchange(MessageBoxPanel::unseen, {}).back();
  }
};

}  // namespace

TEST_F(BagWindows, ABoxOfRunesStaysClosedWhileThereIsNoRoom) {
  constexpr int kRune = 60505, kBox = 999'001, kReward = 999'002;
  const JsonValue reward{
      {"entry", kReward}, {"rewardEntry", kReward}, {"itemEntry", kRune}, {"itemCount", 1}};
  const JsonValue box{{"entry", kBox}, {"effect", kReward}, {"useType", 1}};
  EXPECT_EQ(SetTemplateRow("RewardTemplate", reward) + SetTemplateRow("ItemTemplate", box), "");
  Server(Format(R"({"MsgType":100,"Action":1,"ItemInfo":[{"type":%d,"amount":2}]})", kBox));
  for (int id = 1; id <= 100; ++id)
    Server(Format(R"({"MsgType":156,"Action":7,"Info":[{"id":%d,"runeid":%d}]})", id, kRune));
  g_BagItemTips.OpenPanel(kBox);
  g_BagItemTips.OnClickUse();
  EXPECT_EQ(Toast(), GameMessage("HeroRune_BagFull", 100, 100));
  EXPECT_EQ(sent, "");

  Server(Format(R"({"MsgType":156,"Action":7,"Info":[{"id":1,"runeid":%d,"iswear":1}]})", kRune));
  g_BagItemTips.OnClickUse();
  EXPECT_EQ(sent, Format(R"({"MsgType":100,"Action":7,"type":%d,"count":1})", kBox));
}

TEST_F(BagWindows, WhatIsMadeAsksForMaterialsGoldAndRoom) {
  Server(R"({"MsgType":100,"Action":1,"ItemInfo":[{"type":10004,"amount":3},{"type":10009,"amount":1}]})");
  auto make = [](CompoundRecord record) {
    g_PanelCompound.OpenCompoundPanel(std::move(record));
    g_PanelCompound.OnClickCompound();
    return Toast();
  };
  EXPECT_EQ(make({"", 10005, 50, {{10004, 3, 0}, {10009, 2, 0}}}), GameMessage("ItemLess"));
  EXPECT_EQ(make({"", 10005, 50, {{10004, 3, 0}}}), GameMessage("GoldLess"));
  Server(R"({"MsgType":105,"Action":1,"gold":50})");
  g_TeamEquipBag.SetMaxSize(0);
  EXPECT_EQ(make({"", 51021, 50, {{10004, 3, 0}}}), GameMessage("Egg_TeamBagFull2"));
  EXPECT_EQ(sent, "");
  EXPECT_EQ(make({"", 10005, 50, {{10004, 3, 0}}}), "");
  EXPECT_EQ(sent, R"({"MsgType":100,"Action":5,"Item":10005,"nums":1})");
  Server(R"({"MsgType":100,"Action":5})");

  g_Hero.level = ConstantTemplate.WarriorRaiseStarStage;
  EXPECT_EQ(make({"", 25192, 0, {{10004, 3, 0}}, true}), "");
  EXPECT_EQ(sent, R"({"MsgType":107,"Action":59,"warriorID":10004})");
}
