// What the server tells of the lucky turntable.
#include "logic/turntable.h"

#include "gametest.h"
#include "network/msgturntable.h"
#include "ui/main/cityevent.h"

class Turntable : public testing::Test {
 protected:
  static void Tell(const char* message) {
    const JsonValue reply = boost::json::parse(message);
    g_MsgTurntable.Process(Json(reply));
  }
  static const CityEventRow* Button() {
    for (const CityEventRow* event : CityEvent::Shown())
      if (event->icon == "icon_turntable1") return event;
    return nullptr;
  }
};

TEST_F(Turntable, HasAButtonInTheCityWhileItTurns) {
  EXPECT_FALSE(Button());
  Tell(R"({"Action":1,"TotalDiamond":50000,"remaintime":"90","id":1})");
  ASSERT_TRUE(Button());
  EXPECT_TRUE(Button()->hasDot());
  g_turntable.freeTurntable = 1;
  EXPECT_FALSE(Button()->hasDot());
  Time.realTime += 89;
  EXPECT_TRUE(Button());
  Time.realTime += 1;
  EXPECT_FALSE(Button());

  Tell(R"({"Action":1,"remaintime":90})");
  EXPECT_TRUE(Button());
  Tell(R"({"Action":14})");
  EXPECT_FALSE(Button());
  EXPECT_EQ(g_turntable.totalDiamond, 50000);
}

TEST_F(Turntable, KeepsTheFirstFiftyNotableWins) {
  for (int i = 1; i <= 51; ++i) g_turntable.AddLog({i, "", {}, TurntableWin::Notable});
  Tell(
      R"({"Action":2,"Log":[{"entry":"60","name":"A","prize":{"5013":1},"precious":"1"},{"entry":61,"precious":3}]})");
  const auto log = g_turntable.GetLog();
  ASSERT_EQ(log.size(), 50u);
  EXPECT_EQ(log.front().entry, 50);
  EXPECT_EQ(log.back().entry, 1);
  ASSERT_EQ(g_turntable.superLog.size(), 1u);
  EXPECT_EQ(g_turntable.superLog[0].prize, (Items{{5013, 1, 0}}));
}

TEST_F(Turntable, CountsAtMostAHundredTurns) {
  Tell(R"({"Action":3,"times":120,"isget":[1,"2"]})");
  EXPECT_EQ(g_turntable.progress, 100);
  EXPECT_EQ(g_turntable.opened, (std::set{1, 2}));
  Tell(R"({"Action":3,"times":20})");
  EXPECT_TRUE(g_turntable.opened.empty());
}
