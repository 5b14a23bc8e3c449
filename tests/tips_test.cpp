#include "data/gamemessage.h"
#include "gametest.h"
#include "host/touch.h"
#include "logic/session.h"
#include "ui/tips/panelcommontips.h"
#include "ui/tips/panelrewardtips.h"

using namespace CommonTipsBtnType;

namespace {

struct CommonTips : testing::Test {
  std::vector<std::pair<int, bool>> answers;
  CCommonTipsPanel::Callback note = [this](int button, bool askAgain) {
    answers.emplace_back(button, askAgain);
  };

  void TearDown() override { UIUtility::HidePanel("CommonTipsPanel"); }

  static Ref Control(int position) { return g_CommonTipsPanel.m_wnd[position]; }
  static void Tap(int button) {
    ScriptHelp::Step(1);
    EXPECT_EQ(Touch::Tap(Control(button)), "");
  }
};

}  // namespace

TEST_F(CommonTips, TellTheButtonAndWhetherToAskAgain) {
  g_CommonTipsPanel.ShowPanel({"花费100钻石？", "", {{Left, "不了"}, {Right, ""}}, note, false, true});
  EXPECT_EQ(Control(0)->text, "花费100钻石？");
  EXPECT_EQ(Control(4)->text, "不了");
  EXPECT_FALSE(Control(Middle)->active);
  Tap(Right);
  EXPECT_EQ(Touch::Tap(Control(Right)), "") << "too quick to count";
  Tap(9);
  Tap(Left);
  Tap(Right);
  EXPECT_EQ(answers, (std::vector<std::pair<int, bool>>{{Right, true}, {Left, true}, {Right, false}}));
}

TEST_F(CommonTips, TheNextQuestionKeepsNothingOfTheLast) {
  g_CommonTipsPanel.ShowNormalOneBtn("");
  std::string title = Control(7)->text, caption = Control(5)->text;
  g_CommonTipsPanel.ShowPanel({"一", "扩充背包", {{Middle, "扩充"}}, note});
  g_CommonTipsPanel.ShowPanel({"二", "", {{Middle, ""}}});
  EXPECT_EQ(Control(7)->text, title);
  EXPECT_EQ(Control(5)->text, caption);
  Tap(Middle);
  EXPECT_FALSE(g_CommonTipsPanel);
  EXPECT_TRUE(answers.empty());
}

TEST_F(CommonTips, AQuestionAskedByAnAnswerStaysWhenItClosesItself) {
  for (bool closes : {true, false}) {
    g_CommonTipsPanel.ShowNormalTwoBtn(
        "一", "", [&](int, bool) { g_CommonTipsPanel.ShowNormalOneBtn("二", "", note, closes); });
    Tap(Right);
    EXPECT_EQ(bool(g_CommonTipsPanel), !closes);
  }
  EXPECT_EQ(Control(0)->text, "二");
}

namespace {

struct RewardTips : testing::Test {
  void SetUp() override {
    JsonValue stone = {{"entry", 77}, {"name", "石"}, {"quality", 2}};
    ASSERT_EQ(SetTemplateRow("itemtemplate", stone), "");
  }

  static void Wait(double seconds) {
    for (; seconds > 0.001; seconds -= 0.05) ScriptHelp::Step(0.05);
  }
  /// What floats now, each line with its height.
  static std::vector<std::pair<std::string, int>> Lines() {
    std::vector<std::pair<std::string, int>> lines;
    for (Ref row : g_PanelRewardTips.m_wnd->children)
      if (row->active && row->name == "Line(Clone)") lines.emplace_back(row[0]->text, int(row->position.y));
    return lines;
  }
};

}  // namespace

TEST_F(RewardTips, PutItemsBelowEachOtherAroundTheMiddle) {
  g_PanelRewardTips.ShowItemReward({{77, 1}, {77, 2}, {123456789, 1}, {77, 4}});
  Wait(0.8);
  EXPECT_EQ(Lines(),
            (std::vector<std::pair<std::string, int>>{
                {"获得[18fd00]石x1[-]", 250}, {"获得[18fd00]石x2[-]", 200}, {"获得[18fd00]石x4[-]", 100}}));
  Wait(1);
  EXPECT_TRUE(Lines().empty());
}

TEST_F(RewardTips, AClosedWindowLosesNoListAndPlaysOneAtATime) {
  for (const char* text : {"一", "二", "三"}) g_PanelRewardTips.ShowMessageLabel(text);
  Wait(0.3);
  ASSERT_EQ(Lines().size(), 1u);
  UIUtility::HidePanel("TipsRewardPanel");
  Wait(1);
  g_PanelRewardTips.ShowMessageLabel("四");
  Wait(0.25);
  ASSERT_EQ(Lines().size(), 1u);
  EXPECT_EQ(Lines()[0].first, "二");
  Wait(0.4);
  EXPECT_EQ(Lines().size(), 3u);
  EXPECT_EQ(Lines().back().first, "四");
}

TEST_F(RewardTips, TheNextAccountSeesNothingOfTheLast) {
  g_PanelRewardTips.ShowMessageLabel("一");
  ClearLoginData();
  g_PanelRewardTips.ShowMessageLabel("二");
  Wait(0.25);
  ASSERT_EQ(Lines().size(), 1u);
  EXPECT_EQ(Lines()[0].first, "二");
}
