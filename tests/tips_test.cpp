#include <gtest/gtest.h>

#include "data/gamemessage.h"
#include "host/touch.h"
#include "ui/tips/panelcommontips.h"

using namespace CommonTipsBtnType;

namespace {

struct CommonTips : testing::Test {
  std::vector<std::pair<int, bool>> answers;
  CCommonTipsPanel::Callback note = [this](int button, bool askAgain) { answers.emplace_back(button, askAgain); };

  static void SetUpTestSuite() {
    RegisterWindows();
    LoadGameMessages();
    ASSERT_EQ(Layouts::LoadAll(), "");
  }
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
    g_CommonTipsPanel.ShowNormalTwoBtn("一", "", [&](int, bool) { g_CommonTipsPanel.ShowNormalOneBtn("二", "", note, closes); });
    Tap(Right);
    EXPECT_EQ(bool(g_CommonTipsPanel), !closes);
  }
  EXPECT_EQ(Control(0)->text, "二");
}
