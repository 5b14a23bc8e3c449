// Who does as the tutor says comes through all his first tutorials in ./play, and stands before nothing that is not
// there.
#include <set>

#include "data/template/guidetemplate.h"
#include "data/template/playerupgradetemplate.h"
#include "demo/player.h"
#include "gametest.h"
#include "host/panels.h"
#include "host/play.h"
#include "host/scripthelp.h"
#include "host/touch.h"
#include "lib/file.h"
#include "logic/hero.h"
#include "ui/guide/guidehelper.h"
#include "ui/window.h"

namespace {

class Tutor : public GameTest {
 protected:
  void SetUp() override {
    ASSERT_EQ(play.Run(assetFolder + "/begin.play"), "");
    const JsonValue yes = true;
    SetSetting("SkipCreateGuide", yes);
    OnLoginBegin(testing::UnitTest::GetInstance()->current_test_info()->name(), "demo", "demo");
  }
  void TearDown() override { UIUtility::CloseAllPanels(); }

  void Pass(double seconds) {
    for (; seconds > 0; seconds -= 0.1) {
      ScriptHelp::Step(0.1);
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
    constexpr std::pair<const char*, const char*> kButtons[] = {
        {"StoryTalkPanel", ""},         {"LevelUpPanel", "BtnClose"},    {"GetItemPanel", "BtnOK"},
        {"OfflineRewardPanel", "BtnClose"}, {"BattleLostPanel", "BtnClose"}, {"BattleWinPanel", "BtnOK"}};
    for (auto [window, button] : kButtons)
      if (UIUtility::IsPanelShowing(window))
        return Touch::Tap(FindPath(UIUtility::GetPanelSceneObject(window), button)).empty();
    return false;
  }

  static void Rise() {
    Demo::Give({{4, Find<playerupgradetemplate>(Demo::me->level)->exp - Demo::me->exp}});
  }

  /// Goes on until something holds. Returns whether it does, or he stands before something that does not come.
  bool Follows(const std::function<bool()>& until) {
    constexpr double kFight = 90;  // seconds in which nothing is to be done, at most
    double idle = 0;
    for (int moments = 5000; moments > 0 && idle < kFight && !until(); --moments, idle += 0.6) {
      Pass(0.6);
      if (Obeys() || Reads()) idle = 0;
      else if (idle > 3 && !GuideHelper.IsRunning() && !UIUtility::IsPanelShowing("BattlePanel")) Rise(), idle = 0;
    }
    return until();
  }

  Play play;
};

}  // namespace

TEST_F(Tutor, LeadsThroughTheFirstDays) {
  constexpr int kMost = 16;
  const bool isThrough = Follows([] { return g_Hero.GetLevel() > kMost && !GuideHelper.IsRunning(); });
  const GuideStep* step = GuideHelper.Step();
  EXPECT_TRUE(isThrough) << "stands at " << (step ? step->panel + " " + step->ctrl : "");
  EXPECT_EQ(std::set(g_Hero.guideInfo.begin(), g_Hero.guideInfo.end()),
            (std::set{1, 2, 3, 4, 5, 8, 24, 36, 45, 58, 60, 84, 86}));
}

TEST_F(Tutor, BeginsAnewWhereAFightWasLost) {
  ASSERT_TRUE(Follows([] { return GuideHelper.Step() && GuideHelper.Step()->panel == "BattleWinPanel"; }));
  TellFightOver(false);
  EXPECT_FALSE(GuideHelper.IsRunning());
  GuideHelper.OpenLevelupGuid();
  EXPECT_TRUE(GuideHelper.IsAtStart() && GuideHelper.IsRunning());
}
