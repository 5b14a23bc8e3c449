// Somebody who plays ./play: he does as the tutor says, and reads what comes up.
#pragma once

#include "gametest.h"
#include "host/panels.h"
#include "host/play.h"
#include "host/scripthelp.h"
#include "host/touch.h"
#include "lib/file.h"

class Newcomer : public testing::Test {
 protected:
  void SetUp() override {
    // A Sunday, on which all daily stages are open.
    ScriptHelp::SetDeviceTime(1'767'513'600);
    ASSERT_EQ(play.Run(assetFolder + "/begin.play"), "");
    const JsonValue yes = true;
    SetSetting("SkipCreateGuide", yes);
    OnLoginBegin(testing::UnitTest::GetInstance()->current_test_info()->name(), "demo", "demo");
  }
  void TearDown() override { UIUtility::CloseAllPanels(); }

  void Pass(double seconds, double step = 0.1) {
    for (; seconds > 0; seconds -= step) {
      ScriptHelp::Step(step);
      play.Settle();
    }
  }

  /// Presses what the tutor points at, or anywhere while he speaks. False when he is silent.
  static bool Obeys() {
    Ref guide = UIUtility::GetPanelSceneObject("GuideArrowPanel");
    if (!guide || !guide->active || !guide[0]->active) return false;
    const auto& holes = guide[0]->holes;
    return Touch::Tap(holes.empty() ? guide[0] : holes[0]).empty();
  }

  /// Reads what has come up, and closes it.
  static bool Reads() {
    if (UIUtility::IsPanelShowing("StoryTalkPanel"))
      return Touch::Tap(UIUtility::GetPanelSceneObject("StoryTalkPanel")).empty();
    constexpr std::string_view kNews[] = {"LevelUpPanel",    "GetItemPanel",   "OfflineRewardPanel",
                                          "BattleLostPanel", "BattleWinPanel", "MotorcycleSummaryPanel"};
    if (std::ranges::none_of(kNews, UIUtility::IsPanelShowing)) return false;
    PanelStack::Back();
    return true;
  }

  Play play;
};
