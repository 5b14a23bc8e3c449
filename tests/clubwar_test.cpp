// The war between clubs, by what the server tells of it.
#include "logic/clubwar.h"

#include "data/template/clubwartalk.h"
#include "data/template/stagetemplate.h"
#include "logic/clubmgr.h"
#include "logic/hero.h"
#include "network/msgclubwar.h"
#include "tabletest.h"

namespace {

constexpr Id kMe = 1010000001;

class ClubWar : public TableTest {
 protected:
  void SetUp() override {
    g_Hero.uid = kMe;
    g_ClubMgr.me.clubid = 12;
    Time.SetServerTime(1000);
    Tell(R"({"Action":90,"Infos":{"type":2,"remaintime":600}})");
    Tell(R"({"Action":92,"SyetemTime":1000,"MyInfo":{"user_id":1010000001,"name":"我","icon":1,"score":40,
      "location":101,"battleid":0,"endtime":0},"SystemInfos":[{"id":1,"clubid":31,"name":"灯塔"}]})");
  }
  static void Tell(const std::string& told) {
    const JsonValue reply = ParseJson(told).value();
    g_MsgClubWar.Process(reply);
  }
  static int Count(int camp) { return int(g_ClubWar.GetFighters(camp).size()); }
};

}  // namespace

TEST_F(ClubWar, WhoWalksIsWhereTheTimePutsHim) {
  struct Case {
    int from, to;
    double left, progress;
  };
  for (auto [from, to, left, progress] :
       {Case{101, 6, 5, 0.75}, {101, 6, 20, 0}, {101, 6, 25, 0}, {101, 102, 8, 0}, {77, 1, 4, 0}}) {
    Tell(Format(R"({"Action":94,"user_id":7,"lastbattleid":%d,"BattleID":%d,"RemainTime":%s})", from, to,
                NumberText(left)));
    const ClubWarRole& role = *g_ClubWar.GetRoleInfo(7);
    EXPECT_NEAR(role.Progress(), progress, 1e-6) << from << " to " << to;
    Time.realTime += left / 2;
    EXPECT_NEAR(role.Progress(), (1 + progress) / 2, 1e-6) << from << " to " << to;
    Time.realTime += 100;
    EXPECT_EQ(role.Progress(), 1);
    EXPECT_TRUE(role.IsWalking()) << "until the server says that he is there";
  }
}

TEST_F(ClubWar, HeArrivesWithHisLooksAndScore) {
  Tell(R"({"Action":94,"user_id":1010000001,"lastbattleid":101,"BattleID":1,"RemainTime":10})");
  EXPECT_FALSE(g_ClubWar.IsMyInBuilding(1));
  Tell(R"({"Action":113,"Info":{"user_id":1010000001,"clubid":12,"camp":2,"battleid":1,"endtime":1010,
    "LeftHps":[9],"OldHps":[9]}})");
  EXPECT_TRUE(g_ClubWar.IsMyInBuilding(1));
  EXPECT_EQ(g_ClubWar.m_myRoleInfo->score, 40);
  EXPECT_EQ(g_ClubWar.m_myRoleInfo->icon, 1);
  EXPECT_EQ(g_ClubWar.m_myRoleInfo->camp, ClubWarCamp::Attack);
  // He is thrown out, to where he came from.
  Tell(R"({"Action":112,"BattleID":1,"IsKill":1,"Info":{"user_id":1010000001,"battleid":0,"location":102}})");
  EXPECT_TRUE(g_ClubWar.m_myRoleInfo->IsOnMap());
  EXPECT_EQ(g_ClubWar.m_myRoleInfo->location, 102);
  EXPECT_EQ(Count(ClubWarCamp::Attack), 0);
  // For good: the war is over for him.
  Tell(R"({"Action":112,"IsTotal":1,"Info":{"user_id":1010000001}})");
  EXPECT_FALSE(g_ClubWar.IsClubWarOpen());
}

TEST_F(ClubWar, AttackersDefendWhatTheirClubHasTaken) {
  auto man = [](int id, int club, int camp, int came, int health) {
    return Format(
        R"({"user_id":%d,"clubid":%d,"camp":%d,"battleid":1,"endtime":%d,"LeftHps":[%d],"OldHps":[5]})", id,
        club, camp, came, health);
  };
  Tell(R"({"Action":93,"BattleID":1,"SyetemTime":1000,"Infos":[)" + man(1, 31, 1, 10, 5) + "," +
       man(2, 12, 2, 20, 5) + "," + man(3, 44, 2, 5, 5) + "," + man(4, 44, 2, 1001, 5) + "," +
       man(5, 44, 2, 10, 0) + "]}");
  EXPECT_EQ(Count(ClubWarCamp::Defence), 1);
  ASSERT_EQ(Count(ClubWarCamp::Attack), 2) << "one is on his way, one has fallen";
  EXPECT_EQ(g_ClubWar.GetFighters(ClubWarCamp::Attack)[0].user_id, 3) << "who came first";
  Tell(R"({"Action":115,"BattleID":1,"clubid":12,"name":"晨星"})");
  ASSERT_EQ(Count(ClubWarCamp::Defence), 1);
  EXPECT_EQ(g_ClubWar.GetFighters(ClubWarCamp::Defence)[0].user_id, 2);
  EXPECT_EQ(Count(ClubWarCamp::Attack), 1);
  EXPECT_EQ(g_ClubWar.GetOneBuildingInfo(1)->name, "晨星");
  EXPECT_EQ(g_ClubWar.GetOneBuildingInfo(1)->begintime, 1015);
  Tell(R"({"Action":115,"BattleID":1,"clubid":0})");
  EXPECT_TRUE(g_ClubWar.fighters.empty());

  Tell(R"({"Action":113,"Info":)" + man(6, 44, 2, 10, 5) + "}");
  EXPECT_EQ(Count(ClubWarCamp::Attack), 1);
  Tell(R"({"Action":93,"BattleID":2})");
  EXPECT_EQ(Count(ClubWarCamp::Attack), 0) << "in another stronghold are others";
}

TEST_F(ClubWar, WhoTurnsBackStands) {
  Tell(R"({"Action":94,"user_id":7,"lastbattleid":103,"BattleID":1,"RemainTime":10})");
  Tell(R"({"Action":112,"BattleID":1,"Info":{"user_id":7,"battleid":0,"location":103}})");
  EXPECT_FALSE(g_ClubWar.GetRoleInfo(7)->IsWalking());
}

TEST_F(ClubWar, ThreeClubsLead) {
  for (auto [club, score] : {std::pair(1, 10), {2, 30}, {3, 20}, {4, 15}, {3, 40}})
    Tell(Format(R"({"Action":114,"Info":{"clubid":%d,"name":"社","score":%d}})", club, score));
  std::vector<Id> clubs;
  for (auto& leader : g_ClubWar.m_topThreeClub) clubs.push_back(leader.clubid);
  EXPECT_EQ(clubs, (std::vector<Id>{3, 2, 4}));
}

TEST_F(ClubWar, HasItsStagesAndAGuardianWhoTalks) {
  for (int stage : {105, 106}) Exists<StageTemplate>(stage, "the war");
  EXPECT_EQ(Rows<ClubWarTalk>().size(), 12u);
}
