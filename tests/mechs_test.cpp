// What mechs give to those who wear them, and how energy blocks are changed into larger ones.
#include "gametest.h"
#include "logic/hero.h"
#include "logic/treasuremgr.h"

namespace {

class Mechs : public GameTest {
 protected:
  void SetUp() override {
    ClearLoginData();
    ProcessTcpJsonMsg(R"({"MsgType":107,"Action":1,"WarriorInfo":[{"entry":250940001,"cimelia":7}]})");
  }
  static void Own(std::string mechs) {
    ProcessTcpJsonMsg(R"({"MsgType":107,"Action":73,"AllTreasure":[)" + mechs + "]}");
  }
};

}  // namespace

TEST_F(Mechs, GiveWhatTheirLevelsSay) {
  struct Case {
    int mech, strength, refining;
    Id wearer;
    double power;
  };
  for (auto& [mech, strength, refining, wearer, power] : {Case{70201, 0, 0, 0, 764},
                                                          {70201, 1, 1, 0, 799},
                                                          {70201, 999, 0, 0, 0},
                                                          {71201, 0, 0, 0, 0},
                                                          {70401, 0, 0, 250330001, 3356},
                                                          {70401, 0, 0, 250140001, 3056}})
    EXPECT_EQ((CTreasure{.entry = 1, .cimeliaId = mech, .inWarrior = wearer, .enhanceLv = strength,
                         .refineLv = refining}.GetBattle()), power) << mech << " " << strength << " " << wearer;
}

TEST_F(Mechs, MakeTheirWearerStrongerAtOnce) {
  const WarriorPtr hero = g_Hero.GetWarrior(250940001);
  const double alone = hero->GetBattleTemp();
  Own(R"({"entry":7,"cimeliaId":70201,"inWarrior":250940001,"enhanceLv":1,"refineLv":1})");
  EXPECT_NEAR(hero->GetBattleTemp(), alone + 799, 1);
  Own("");
  EXPECT_EQ(hero->GetBattleTemp(), alone);
}

TEST_F(Mechs, EnergyBlocksBecomeAsFewAsPossible) {
  struct Case {
    int largest, large, medium, small;  // that the player has
    std::vector<std::int64_t> expected;
  };
  for (auto& [largest, large, medium, small, expected] : std::vector<Case>{
           {0, 0, 0, 0, {}},
           {0, 0, 0, 2, {0, 0, 0, 2}},
           {0, 0, 0, 5, {0, 0, 2, 0}},
           {0, 0, 1, 2, {0, 0, 1, 2}},
           {0, 0, 1, 3, {0, 0, 1, 3}},
           {0, 0, 11, 0, {0, 1, 1, 0}},
           {0, 0, 0, 29, {0, 1, 0, 4}},
           {0, 0, 19, 3, {0, 1, 9, 3}},
           {1, 1, 0, 1, {1, 1, 0, 1}},
           {0, 0, 1, 24, {}}}) {  // 53000
    Own(Format(R"({"entry":1,"cimeliaId":71501,"counts":%d},{"entry":2,"cimeliaId":71401,"counts":%d},
                  {"entry":3,"cimeliaId":71301,"counts":%d},{"entry":4,"cimeliaId":71201,"counts":%d})",
               largest, large, medium, small));
    EXPECT_EQ(g_Treasure.ReturnExpTreasures(), expected) << medium << " " << small;
  }
}
