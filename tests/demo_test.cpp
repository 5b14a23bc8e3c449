// What the server behind ./play makes of the game.
#include "data/template/stagetemplate.h"
#include "demo/equip.h"
#include "demo/fight.h"
#include "gametest.h"
#include "host/panels.h"
#include "host/play.h"
#include "host/scripthelp.h"
#include "lib/file.h"
#include "logic/hero.h"
#include "logic/teamgembag.h"

namespace {

class DemoServerTest : public GameTest {
 protected:
  void SetUp() override {
    ASSERT_EQ(play.Run(assetFolder + "/demo.play"), "");
    LogIn("player");
  }
  void TearDown() override { UIUtility::CloseAllPanels(); }

  static void Pass(double seconds) {
    for (; seconds > 0; seconds -= 0.1) ScriptHelp::Step(0.1);
  }
  static void LogIn(const std::string& account) {
    OnLoginBegin(account, "demo", "demo");
    Pass(2);
  }
  static void Ask(std::string_view request) {
    ScriptHelp::onRequest(request);
    Pass(0.1);
  }

  Play play;
};

/// The first main stage that so many heroes lose more often than not.
int StoppedAt(int heroes, double power) {
  Demo::Side team;
  for (int slot = 1; slot <= heroes; ++slot) team[slot] = {250140001 + slot, power / heroes};
  int stage = 10000;
  for (int wins = 8; wins > 7;) {
    const StageTemplate* row = Find<StageTemplate>(++stage);
    if (!row) break;
    wins = 0;
    for (int fight = 0; fight < 15; ++fight)
      wins += Demo::IsWon(Demo::Fight(team, Demo::MonstersOf(*row)));
  }
  return stage % 1000;
}

// The powers are those of whole games: of who raised nobody, of who put on what he found and raised something after
// each defeat, and of the account that has come far.
TEST_F(DemoServerTest, RaisingDecidesHowFarThePlayerComes) {
  struct {
    const char* who;
    int heroes;
    double power;
    int from, to;
  } cases[] = {{"the partner alone", 1, 3672, 5, 9},
               {"after ten minutes", 3, 11'500, 10, 18},
               {"after half an hour", 6, 32'000, 28, 40},
               {"after two hours", 6, 92'000, 70, 95},
               {"the high account", 5, 261'447, 180, 195}};
  for (const auto& [who, heroes, power, from, to] : cases) {
    const int stage = StoppedAt(heroes, power);
    EXPECT_TRUE(stage >= from && stage <= to) << who << " is stopped at stage " << stage;
  }
}

TEST_F(DemoServerTest, AGemThatWasTakenOutOfASlotCanBeSold) {
  Ask(R"({"MsgType":146,"Action":1,"Infos":[[1,1,18101,1]]})");
  EXPECT_EQ(g_TeamGemBag.GetGemCountByType(18101), 8);
  Ask(R"({"MsgType":146,"Action":2,"id":101})");
  Ask(R"({"MsgType":100,"Action":6,"type":18101,"num":9})");
  EXPECT_EQ(g_TeamGemBag.GetGemCountByType(18101), 0);
}

TEST_F(DemoServerTest, EquipmentIsFoundHoweverHighThePlayerIs) {
  EXPECT_GE(g_Hero.level, 110);
  EXPECT_NE(Demo::AnyPiece(1, 1), 0);
}

}  // namespace
