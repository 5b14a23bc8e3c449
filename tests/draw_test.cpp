#include "gametest.h"
#include "host/panels.h"
#include "host/scripthelp.h"
#include "ui/window.h"

class CDrawn : public Window {
 public:
  void Draw() override { ++times; }
  int Times() { return std::exchange(times, 0); }

 private:
  int times = 0;
};

namespace {

CDrawn drawn;

struct Drawing : testing::Test {
  void SetUp() override {
    const JsonValue layout{{"class", "CDrawn"}};
    ASSERT_EQ(Layouts::Put("Drawn", layout), "");
    UIUtility::ShowPanel("Drawn");
    EXPECT_EQ(drawn.Times(), 1);
  }
  void TearDown() override { UIUtility::HidePanel("Drawn"); }
};

}  // namespace

TEST_F(Drawing, HappensOnceForAllMessagesOfAFrame) {
  for (int i = 0; i < 3; ++i) ScriptHelp::Receive(R"({"MsgType":105,"Action":1,"gold":5})");
  ScriptHelp::Step(0.1);
  EXPECT_EQ(drawn.Times(), 1);
  ScriptHelp::Step(0.1);
  EXPECT_EQ(drawn.Times(), 0) << "nothing has changed";
  DrawWindows();
  EXPECT_EQ(drawn.Times(), 1);
}

TEST_F(Drawing, WaitsUntilTheWindowCanBeSeen) {
  drawn.m_wnd->active = false;
  ScriptHelp::Receive(R"({"MsgType":105,"Action":1,"gold":5})");
  ScriptHelp::Step(0.1);
  EXPECT_EQ(drawn.Times(), 0);
  drawn.m_wnd->active = true;
  ScriptHelp::Step(0.1);
  EXPECT_EQ(drawn.Times(), 1);
}
