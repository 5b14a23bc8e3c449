// The rules of the club's dungeon, by what the server tells of it.
#include "logic/clubdungeon.h"

#include "data/constanttemplate.h"
#include "logic/clubmgr.h"
#include "logic/hero.h"
#include "network/msgclubdungeon.h"
#include "tabletest.h"

namespace {

class ClubDungeon : public TableTest {
 protected:
  void SetUp() override {
    g_Hero.uid = 1010000001;
    Time.SetServerTime(1772416800);  // ten in the morning
    g_ClubMgr.me.clubid = g_ClubMgr.club.clubid = 12;
    g_ClubMgr.club.chapter = 2;
  }
  static void Tell(const std::string& told) {
    const JsonValue reply = ParseJson(told).value();
    g_MsgClubDungeon.Process(reply);
  }
};

}  // namespace

TEST_F(ClubDungeon, AFloorShowsWhatItsBossesHaveLeft) {
  struct Case {
    const char* bosses;
    double left;
  };
  for (auto [bosses, left] : {
           Case{R"({})", 1},
           {R"({"1":{"hp":7,"MaxHp":7},"2":{"hp":7,"MaxHp":7},"3":{"hp":7,"MaxHp":7}})", 1},
           {R"({"1":{"hp":5,"MaxHp":10},"2":{"hp":5,"MaxHp":10},"3":{"hp":5,"MaxHp":10}})", 0.5},
           {R"({"1":{"hp":"-3","MaxHp":10},"2":{"hp":9,"MaxHp":9},"3":{"hp":9,"MaxHp":9}})", 0.66},
           {R"({"1":{"hp":5},"2":{"hp":0},"3":{"hp":0}})", 0.34},
           {R"({"2":{"hp":5,"MaxHp":10}})", 0.165},
           {R"({"1":{"hp":0,"MaxHp":9},"2":{"hp":0,"MaxHp":9},"3":{"hp":0,"MaxHp":9}})", 0},
       }) {
    Tell(Format(R"({"Action":63,"infos":{"2":%s}})", bosses));
    EXPECT_NEAR(g_ClubDungeon.GetFBChapterProgress(2), left, 1e-9) << bosses;
  }
}

TEST_F(ClubDungeon, ChallengesComeBackUntilTheEvening) {
  const double interval = ConstantTemplate.ClubFBChallegTimeCD * 3600.0;
  Tell(R"({"Action":66,"challenge":1,"challenge_remaintime":10})");
  EXPECT_NEAR(g_ClubDungeon.CountDownChallenge(), 10, 1e-6);
  Time.realTime += 9 * 3600;
  EXPECT_NEAR(g_ClubDungeon.CountDownChallenge(), interval - 3600 + 10, 1e-6);
  EXPECT_EQ(g_ClubDungeon.challenges, 4) << "also while nobody looked";
  Time.realTime += 3 * 3600 + 1;
  EXPECT_EQ(g_ClubDungeon.CountDownChallenge(), 0) << "after ten in the evening";

  // The next day begins to count with the first look.
  g_MsgClubDungeon.OnNewDay();
  Time.realTime += 10 * 3600;
  EXPECT_NEAR(g_ClubDungeon.CountDownChallenge(), interval, 1e-6);
  EXPECT_EQ(g_ClubDungeon.challenges, ConstantTemplate.MaxClubFBChalle);
}

TEST_F(ClubDungeon, TheNextDayHealsTheFloorOfTheClub) {
  Tell(R"({"Action":63,"infos":{"1":{"1":{"hp":0,"MaxHp":9}},
    "2":{"1":{"hp":0,"MaxHp":9,"killer":"乙","gainprize":{"7001":[[1010000001,7]]}},"2":{"hp":5},"3":{"hp":0}}}})");
  EXPECT_EQ(g_ClubDungeon.GetMyClaimRewardByType(2, 1), 7001);
  g_MsgClubDungeon.OnNewDay();
  EXPECT_EQ(g_ClubDungeon.GetFBChapterProgress(2), 1);
  EXPECT_EQ(g_ClubDungeon.GetMyClaimRewardByType(2, 1), 0);
  EXPECT_TRUE(g_ClubDungeon.Find(1, 1)->IsDead());
}

TEST_F(ClubDungeon, HisChallengesOutliveHisClub) {
  Tell(R"({"Action":66,"challenge":3,"challenge_remaintime":10})");
  Tell(R"({"Action":62,"Chapter":1})");
  g_ClubMgr.SetClubZero();
  EXPECT_EQ(g_ClubDungeon.challenges, 3);
  EXPECT_TRUE(g_ClubDungeon.claimed.empty()) << "the next club has its own floors";
}
