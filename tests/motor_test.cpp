// What lies on the motorcycle's track, by given chances, and what the server hears of a ride.
#include "battle/stages/trackrows.h"
#include "gametest.h"
#include "host/scene.h"
#include "host/scripthelp.h"
#include "network/msgmotor.h"

namespace {

constexpr double kYes = 1, kNo = 1e8;  // results of a draw

/// The next row by the numbers of its things, with a point for an empty lane.
std::string Next(CTrackRows& track, double way, std::deque<double> chances, bool isGoldRow = false) {
  ScriptHelp::SetChances(std::move(chances));
  std::string row;
  for (const auto* thing : track.CreateRandEnemyData(isGoldRow, way))
    row += thing ? std::to_string(thing->entry) : ".";
  return row;
}

}  // namespace

TEST(Track, HoldsMoreOfATypeFurtherOn) {
  const std::deque<double> yes(99, kYes);
  for (auto [way, row] : {std::pair{149.9, "123."}, {150.0, "1122"}, {800.0, "1112"}}) {
    CTrackRows track;
    EXPECT_EQ(Next(track, way, {yes.begin(), yes.end()}), row) << way;
  }
}

TEST(Track, RollsRowsByTheirChances) {
  CTrackRows track;
  // No draw repeats a row before there was one. A barrel has its last chance, 0.06, from the first row on.
  EXPECT_EQ(Next(track, 900, {kYes, kNo, kNo, kNo, 5e6, kNo, kNo, kNo, 7e6, kNo, kNo,
                              kNo,  kNo, kNo, kNo, kNo, kNo, kNo, kNo, kNo, kNo}),
            "4...");
  EXPECT_EQ(Next(track, 900, {kYes}), "4...") << "the same again";
  // Four things that do no harm are too many: the first-aid box goes.
  EXPECT_EQ(Next(track, 900, {kNo, kNo, kYes, kNo, kYes, kNo, kYes, kNo, kYes, kNo}), "222.");
  // Nothing at all: gold is added, up to two pieces.
  std::deque<double> none(17, kNo);
  for (double chance : {kYes, kNo, kYes}) none.push_back(chance);
  CTrackRows poor;
  EXPECT_EQ(Next(poor, 900, none), "2.2.");
  EXPECT_NE(Next(poor, 900, {kYes, kNo, kNo, kNo, kYes, kNo, kNo, kNo, kYes}), "2.2.")
      << "what held nothing is not repeated";
}

TEST(Track, LetsGoldWander) {
  CTrackRows track;
  // At the start a row with gold always begins a pattern: three rows, with gold in its lane.
  EXPECT_EQ(Next(track, 0, {kNo, kNo, kYes, kNo, 3, kYes}, true), ".2..");
  for (int row = 0; row < 3; ++row) EXPECT_EQ(Next(track, 0, {kNo}, row == 1), ".2..");

  // Of two pieces that stand alone one is free, here the first; the other mostly stays.
  CTrackRows wide;
  EXPECT_EQ(
      Next(wide, 900, {kNo, kNo, kYes, kNo, kNo, kNo, kNo, kNo, kYes, kNo, kNo, kNo, kNo, kYes, 0, 5, kNo}),
      "2.2.");
  EXPECT_EQ(Next(wide, 900, {0, kNo}), "2...");
  EXPECT_EQ(Next(wide, 900, {1, kNo, kNo}), ".2.2") << "all move up a lane";
  EXPECT_EQ(Next(wide, 900, {-1, kYes, kNo, kNo, kYes}), "2.21")
      << "and down; what was empty has become an obstacle";
}

TEST(Track, IsReportedWithASignature) {
  std::string sent;
  ScriptHelp::onRequest = [&](std::string_view request) { sent = request; };
  ScriptHelp::SetConfig("MotorSalt", "SALT");
  ScriptHelp::logLines.clear();
  g_MsgMotor.QueryMotorStageEnd({.hp = -1, .score = 120, .runAmount = 987.6, .hits = {{1, 2}, {3, 1}}});
  ScriptHelp::onRequest = {};
  ScriptHelp::SetConfig("MotorSalt", "");
  const std::string signature = "8dc86c51a7236c0d20940087151f19d6";  // of "SALT-1120987"
  EXPECT_EQ(sent, R"({"MsgType":160,"Action":2,"hp":-1,"score":120,"runAmount":987.6,"itemlist":[2,null,1],)"
                  R"("bornItemList":{},"flag":")" +
                      signature + "\"}");
  for (const auto& line : ScriptHelp::logLines) EXPECT_EQ(line.text.find(signature), line.text.npos);
}
