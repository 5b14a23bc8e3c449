// Who does as the tutor says comes through all his tutorials in ./play, and stands before nothing that is not there.
#include <set>

#include "data/template/guidetemplate.h"
#include "data/template/playerupgradetemplate.h"
#include "demo/player.h"
#include "logic/dailyactivity.h"
#include "logic/hero.h"
#include "newcomer.h"
#include "ui/guide/guidehelper.h"
#include "ui/window.h"

namespace {

class Tutor : public Newcomer {
 protected:
  /// Somebody who has all that the game has to offer, but not that tutorial.
  void LogInWithout(const GuideTemplate& guide) {
    OnLoginBegin("player", "demo", "demo");
    Pass(2);
    Demo::me->level = std::min(guide.lv - 1, 120);
    Demo::me->exp = Find<playerupgradetemplate>(Demo::me->level - 1)->exp;
    ScriptHelp::onRequest(R"({"MsgType":1,"Action":11})");  // it keeps the account after each request
    OnLoginBegin("player", "demo", "demo");
    Pass(2);
    std::erase(g_Hero.guideInfo, guide.id);
  }

  static void Rise() { Demo::Give({{4, Find<playerupgradetemplate>(Demo::me->level)->exp - Demo::me->exp}}); }

  /// Goes on until something holds. Returns whether it does, or he stands before something that does not come.
  bool Follows(const std::function<bool()>& until) {
    constexpr double kFight = 90;  // seconds in which nothing is to be done, at most
    double idle = 0;
    for (int moments = 9000; moments > 0 && idle < kFight && !until(); --moments, idle += 0.6) {
      Pass(0.6);
      if (Obeys() || Reads()) idle = 0;
      else if (idle > 3 && !GuideHelper.IsRunning() && UIUtility::IsPanelShowing("MainPanel"))
        Rise(), idle = 0;
    }
    return until();
  }
  std::string Lead(int guide) {
    const bool isThrough = Follows([] { return !GuideHelper.IsRunning(); });
    const GuideStep* step = GuideHelper.Step();
    return isThrough || !step ? "" : Format("guide %d stands at %s %s", guide, step->panel, step->ctrl);
  }
};

}  // namespace

/// These come up to level 60.
constexpr int kFirst[] = {1,  2,  3,  4,  5,  8,  15, 18, 22, 24, 26, 28, 32, 36,
                          45, 55, 58, 60, 62, 65, 70, 74, 77, 81, 83, 84, 85, 86};
constexpr int kResearch = 76;  ///< begins in an institute

/// These don't open for the player who has come far.
constexpr int kLeftOut[] = {
    40,  // no level brings it, nor does anything open its window
    68,  // the same; the ladder opens long after it
};

TEST_F(Tutor, LeadsThroughTheFirstDays) {
  constexpr int kMost = 60;
  const bool isThrough = Follows([] { return g_Hero.GetLevel() > kMost && !GuideHelper.IsRunning(); });
  const GuideStep* step = GuideHelper.Step();
  EXPECT_TRUE(isThrough) << "stands at " << (step ? step->panel + " " + step->ctrl : "");
  EXPECT_EQ(std::set(g_Hero.guideInfo.begin(), g_Hero.guideInfo.end()),
            std::set(std::begin(kFirst), std::end(kFirst)));
}

TEST_F(Tutor, ShowsWhatLaterLevelsBring) {
  std::set done(std::begin(kFirst), std::end(kFirst));
  done.insert(std::begin(kLeftOut), std::end(kLeftOut));
  done.insert(kResearch);
  for (const GuideTemplate& guide : Rows<GuideTemplate>()) {
    if (done.contains(guide.id)) continue;
    LogInWithout(guide);
    GuideHelper.Open(guide.id);
    EXPECT_TRUE(GuideHelper.IsRunning()) << guide.id;
    EXPECT_EQ(Lead(guide.id), "");
  }
}

TEST_F(Tutor, ShowsHowResearchBegins) {
  LogInWithout(*Find<GuideTemplate>(kResearch));
  for (auto [window, control] : {std::pair("MainCityPanel", "*/Building5"),
                                 {"MagicAcademyPanel", "*/MapPanel/0/0"},
                                 {"MagicProducePanel", "*/BtnFight"}}) {
    EXPECT_EQ(Touch::Tap(FindPath(UIUtility::GetPanelSceneObject(window), control)), "");
    Pass(1);
  }
  EXPECT_TRUE(Follows([] { return GuideHelper.IsRunning(); }));
  EXPECT_EQ(Lead(kResearch), "");
}

TEST_F(Tutor, LeadsToNoStageThatIsUsedUpToday) {
  LogInWithout(*Find<GuideTemplate>(26));
  for (int left : {0, 1}) {
    g_DailyActivity.challengeCount[CDailyActivity::Material] = left;
    GuideHelper.OpenLevelupGuid();
    EXPECT_EQ(GuideHelper.IsRunning(), left > 0);
  }
}

TEST_F(Tutor, BeginsAnewWhereAFightWasLost) {
  ASSERT_TRUE(Follows([] { return GuideHelper.Step() && GuideHelper.Step()->panel == "BattleWinPanel"; }));
  TellFightOver(false);
  EXPECT_FALSE(GuideHelper.IsRunning());
  GuideHelper.OpenLevelupGuid();
  EXPECT_TRUE(GuideHelper.IsAtStart() && GuideHelper.IsRunning());
}

TEST_F(Tutor, ComesAgainWhenTheGameWasClosedDuringALesson) {
  ASSERT_TRUE(Follows([] { return GuideHelper.Step() && GuideHelper.Step()->panel == "EquipPanel"; }));
  OnLoginBegin(testing::UnitTest::GetInstance()->current_test_info()->name(), "demo", "demo");
  EXPECT_TRUE(Follows([] { return GuideHelper.IsRunning(); }));
  EXPECT_TRUE(GuideHelper.IsAtStart());
}
