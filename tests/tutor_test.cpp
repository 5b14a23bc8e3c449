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

namespace {

class Tutor : public GameTest {
 protected:
  void SetUp() override {
    ASSERT_EQ(play.Run(assetFolder + "/begin.play"), "");
    const JsonValue yes = true;
    SetSetting("SkipCreateGuide", yes);
    OnLoginBegin("pupil", "demo", "demo");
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

  Play play;
};

}  // namespace

TEST_F(Tutor, LeadsThroughTheFirstDays) {
  constexpr int kMost = 16;
  constexpr double kFight = 90;  // seconds in which nothing is to be done, at most
  std::string where;
  for (double idle = 0; idle < kFight && (g_Hero.GetLevel() <= kMost || GuideHelper.IsRunning()); idle += 0.6) {
    if (const GuideStep* step = GuideHelper.Step()) where = step->panel + " " + step->ctrl;
    Pass(0.6);
    if (Obeys() || Reads()) idle = 0;
    else if (idle > 3 && !GuideHelper.IsRunning() && !UIUtility::IsPanelShowing("BattlePanel")) Rise(), idle = 0;
  }
  EXPECT_GT(g_Hero.GetLevel(), kMost) << "stands at " << where;
  EXPECT_EQ(std::set(g_Hero.guideInfo.begin(), g_Hero.guideInfo.end()),
            (std::set{1, 2, 3, 4, 5, 8, 24, 36, 45, 58, 60, 84, 86}));
}
