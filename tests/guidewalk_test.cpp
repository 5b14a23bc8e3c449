// Every tutorial can be gone through to its end in ./play: each control that it points at comes, can be pressed, and
// leads on.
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
#include "ui/guide/panelguide.h"
#include "ui/main/panelmain.h"

namespace {

void Pass(double seconds) {
  for (; seconds > 0; seconds -= 0.1) ScriptHelp::Step(0.1);
}

/// These nothing opens, or others than this player.
constexpr int kLeftOut[] = {
    4,   // draws a hero; newcomers draw an item
    40,  // no level brings it, nor does anything open its window
    68,  // the same; the ladder opens long after it
    76,  // begins in an institute, see below
    88,  // he has the dress already
};

/// Does what the tutor asks for. Says where nothing leads on, "" at the end.
std::string Walk(int guide) {
  if (!GuideHelper.IsRunning()) return Format("guide %d does not open", guide);
  for (int seconds = 0; GuideHelper.IsRunning();) {
    const GuideStep* step = GuideHelper.Step();
    Pass(0.5);
    for (const char* popup : {"OfflineRewardPanel", "LevelUpPanel", "GetItemPanel"}) UIUtility::HidePanel(popup);
    if (!step || step != GuideHelper.Step()) {
      seconds = 0;
      continue;
    }
    if (++seconds > 60) {
      std::string windows;
      for (Ref window : UIUtility::OpenPanels()) windows += window->name + (window->active ? " " : "(hidden) ");
      return Format("guide %d waits for %s %s; open: %s", guide, step->panel, step->ctrl, windows);
    }
    Ref mask = g_PanelGuide.m_wnd[0];
    if (!mask->IsActive()) continue;
    Touch::Tap(step->ctrl.empty() ? mask : mask->holes[0]);
  }
  return "";
}

class Guides : public GameTest {
 protected:
  /// Somebody who has all that the game has to offer, but not that tutorial.
  void LogIn(const GuideTemplate& without) {
    play = std::make_unique<Play>();
    ASSERT_EQ(play->Run(assetFolder + "/demo.play"), "");
    OnLoginBegin("player", "demo", "demo");
    Pass(2);
    Demo::me->level = std::min(without.lv - 1, 120);
    Demo::me->exp = Find<playerupgradetemplate>(Demo::me->level - 1)->exp;
    ScriptHelp::onRequest(R"({"MsgType":1,"Action":11})");  // it keeps the account after each request
    OnLoginBegin("player", "demo", "demo");
    Pass(2);
    std::erase(g_Hero.guideInfo, without.id);
  }
  void TearDown() override { UIUtility::CloseAllPanels(); }

  std::unique_ptr<Play> play;
};

TEST_F(Guides, LeadToTheirEnd) {
  for (const GuideTemplate& row : Rows<GuideTemplate>()) {
    if (std::ranges::find(kLeftOut, row.id) != std::end(kLeftOut)) continue;
    LogIn(row);
    if (row.steps[0].panel == "GuaJiPanel") g_PanelMain.SetToggleValue(CPanelMain::BATTLE);
    GuideHelper.Open(row.id);
    EXPECT_EQ(Walk(row.id), "");
    UIUtility::CloseAllPanels();
  }
}

TEST_F(Guides, ShowHowResearchBegins) {
  const GuideTemplate& row = *Find<GuideTemplate>(76);
  LogIn(row);
  for (auto [window, control] : {std::pair("MainCityPanel", "*/Building5"), {"MagicAcademyPanel", "*/MapPanel/0/0"},
                                 {"MagicProducePanel", "*/BtnFight"}}) {
    EXPECT_EQ(Touch::Tap(FindPath(UIUtility::GetPanelSceneObject(window), control)), "");
    Pass(1);
  }
  for (int seconds = 0; seconds < 60 && !UIUtility::IsPanelShowing("BattleWinPanel"); ++seconds) Pass(1);
  UIUtility::HidePanel("BattleWinPanel");
  Pass(2);
  EXPECT_TRUE(GuideHelper.IsRunning());
  EXPECT_EQ(Walk(row.id), "");
}

}  // namespace
