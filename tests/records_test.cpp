// What the client remembers of features that the server decides: mail, arena, shops, awards, contests.
#include "data/constanttemplate.h"
#include "data/eventtables.h"
#include "gametest.h"
#include "lib/clock.h"
#include "lib/format.h"
#include "logic/arena.h"
#include "logic/contests.h"
#include "logic/dailyactivity.h"
#include "logic/hero.h"
#include "logic/herostage.h"
#include "logic/lordmgr.h"
#include "logic/mailbox.h"
#include "logic/motor.h"
#include "logic/pkrank.h"
#include "logic/plunder.h"
#include "logic/promptmgr.h"
#include "logic/questsystem.h"
#include "logic/ranklists.h"
#include "logic/secretarea.h"
#include "logic/serverawards.h"
#include "logic/shopcache.h"
#include "logic/teamequipbag.h"
#include "logic/titles.h"
#include "logic/trials.h"
#include "network/message.h"
#include "ui/charge/charge.h"

namespace {

using PromptMgr::CheckPrompt;

struct Records : testing::Test {
  void SetUp() override {
    g_Hero.level = 100;
    Time.SetServerTime(1000);
  }
};

}  // namespace

TEST_F(Records, TheMailboxKeepsTheNewestAndTheOneThatIsRead) {
  EXPECT_FALSE(CheckPrompt("Mail"));
  std::string list;
  for (int id = 1; id <= 99; ++id) list += Format(R"({"id":%d,"title":"t"},)", id);
  list.back() = ']';
  Server(R"({"MsgType":4,"Action":1,"MainInfo":[)" + list + "}");
  g_MailBox.current = 1;
  Server(R"({"MsgType":4,"Action":7,"MainInfo":[{"id":99},{"id":"100"},{"id":101},{"id":102}]})");
  EXPECT_EQ(g_MailBox.mails.size(), 100u);
  EXPECT_EQ(g_MailBox.GetMail(99)->title, "t");
  EXPECT_TRUE(g_MailBox.GetMail(1) && !g_MailBox.GetMail(2) && !g_MailBox.GetMail(3) && g_MailBox.GetMail(4));
  EXPECT_EQ(g_MailBox.mails.back().id, 102);
  Server(R"({"MsgType":4,"Action":3,"id":102})");
  EXPECT_FALSE(g_MailBox.GetMail(102));
  EXPECT_TRUE(CheckPrompt("Mail"));
  Server(R"({"MsgType":4,"Action":5})");
  EXPECT_FALSE(CheckPrompt("Mail"));
}

TEST_F(Records, EquipmentFromMailNeedsRoom) {
  const Id piece = ConstantTemplate.TEAMEQUIP_ID_MIN;
  Server(R"({"MsgType":4,"Action":1,"MainInfo":[
    {"id":1,"items":[{"item":%d,"num":2},{"item":2001,"num":900}]},
    {"id":2,"items":{}},{"id":3,"items":[{"item":%d,"num":3}]}]})",
         piece, piece);
  const Items reward = CMailBox::GetReward(g_MailBox.mails);
  EXPECT_EQ(reward, (Items{{piece, 5}, {2001, 900}}));
  const int room = g_TeamEquipBag.GetMaxSize() - g_TeamEquipBag.GetSize();
  EXPECT_TRUE(CMailBox::IsMailLegal({{piece, room}, {2001, 900}}));
  EXPECT_FALSE(CMailBox::IsMailLegal({{piece, room + 1}}));
}

TEST_F(Records, TheArenaCallsForRewardsAndFights) {
  g_Arena.arenaLeftCnt = 1;
  EXPECT_FALSE(CheckPrompt("Arena")) << "nobody knows yet when he may fight";
  Server(R"({"MsgType":120,"Action":1,
    "info":{"rank":990,"hisRank":"950","HisPrize":[1,2,3,4,5,6,8],"cdtime":60}})");
  EXPECT_EQ(g_Arena.GetHisCanGet(), std::vector{7});
  EXPECT_TRUE(CheckPrompt("ArenaHisReward") && CheckPrompt("Arena"));
  Server(R"({"MsgType":120,"Action":13,"pos":7})");
  EXPECT_FALSE(CheckPrompt("ArenaHisReward") || CheckPrompt("Arena"));
  Time.realTime += 60;
  EXPECT_TRUE(CheckPrompt("Arena"));
  g_Arena.arenaLeftCnt = 0;
  EXPECT_FALSE(CheckPrompt("Arena"));
}

TEST_F(Records, ArenaReportsAndOpponents) {
  auto reports = [](int from, int count) {
    std::string list;
    for (int id = from; id > from - count; --id) list += Format(R"({"id":%d,"time":120},)", id);
    list.back() = ']';
    Server(R"({"MsgType":120,"Action":10,"list":[)" + list + "}");
  };
  EXPECT_EQ(g_Arena.GetLastArenaReportID(), 0);
  reports(8, 8);
  Time.SetServerTime(2000);
  reports(13, 5);
  ASSERT_EQ(g_Arena.arenaReport.size(), 10u);
  EXPECT_EQ(g_Arena.GetLastArenaReportID(), 13);
  EXPECT_EQ(std::pair(g_Arena.arenaReport[0].time, g_Arena.arenaReport[9].time), std::pair(1880.0, 880.0));
  EXPECT_EQ(g_Arena.arenaReport[9].id, 4);
  reports(13, 1);
  EXPECT_EQ(g_Arena.arenaReport[1].id, 12) << "the same answer came twice";

  Server(R"({"MsgType":120,"Action":9,"user_id":7,"name":"乙","defLayout":[250140001,0,250240001],
    "detail":[{"entry":250140001,"level":"42"}]})");
  EXPECT_EQ(g_Arena.enemyArena.defLayout.size(), 6u);
  EXPECT_EQ(g_Arena.enemyArena.GetLevel(250140001), 42);
  EXPECT_EQ(g_Arena.enemyArena.GetLevel(250240001), 1);
  Server(R"({"MsgType":120,"Action":9,"user_id":8})");
  EXPECT_EQ(g_Arena.enemyArena.name, "") << "nothing of the last one is left";
}

TEST_F(Records, ShopsCountWhatIsFree) {
  Server(R"({"MsgType":109,"Action":1,"status":2,"shoptype":1,"page":2,"count":"3",
    "freshtimes":"4","awaytime":50,"shop":{"page":{"remaintime":60,"refreshtimes":1}}})");
  const ShopPageRecord* page = g_ShopCache.GetShopPageData(1, 2);
  ASSERT_TRUE(page);
  EXPECT_EQ(std::pair(page->endtime.Left(), page->free), std::pair(62.0, 3));
  EXPECT_EQ(g_ShopCache.specialShopFreeRecTime.Left(), 50);
  Server(R"({"MsgType":109,"Action":20})");
  Server(R"({"MsgType":109,"Action":20})");
  EXPECT_EQ(g_ShopCache.specialShopFreeTime, ConstantTemplate.SpecialMaxFreshTimes);
  EXPECT_TRUE(g_ShopCache.specialShopFreeRecTime.IsOver()) << "nothing is missing any more";

  Server(R"({"MsgType":109,"Action":19,"info":{"shoptype":"3","isbuy":{"4":2}}})");
  EXPECT_EQ(g_ShopCache.GetShopInfoByPos(3, 4), 2);
  EXPECT_EQ(g_ShopCache.GetShopInfoByPos(3, 5) + g_ShopCache.GetShopInfoByPos(9, 4), 0);
  TellNewDay();
  EXPECT_EQ(g_ShopCache.GetShopInfoByPos(3, 4), 0);
}

TEST_F(Records, TheNewDayGivesBackWhatWasUsedUp) {
  Server(R"({"MsgType":133,"Action":1,"liveness":80})");
  Server(R"({"MsgType":105,"Action":5,"data":{
    "athletics":0,"plunder":0,"plunder_num":0,"pk":0,"motocycle_num":0,
    "buy_plunder":1,"buy_pk":1,"buyheart_times":1,"memoirchall_times":1}})");
  EXPECT_EQ(g_QuestSystem.mActivityPoint, 80);
  Server(R"({"MsgType":121,"Action":5})");
  const std::array left = {g_Arena.arenaLeftCnt, g_Plunder.plunderUse, g_SecretArea.m_plunderTimes,
                           g_pkrank.MatchingCount, g_Motor.figthdailytime};
  EXPECT_EQ(left, (std::array{5, 5, 5, 5, 3}));
  EXPECT_EQ(g_Plunder.buyPlunderUse + g_pkrank.buyMatchingUse + g_LordMgr.m_buyHeartTimes +
                g_HeroStage.m_challengeBuy + g_QuestSystem.mActivityPoint,
            0);
}

TEST_F(Records, AwardsOfTheServer) {
  EXPECT_FALSE(g_ServerAwards.IsReceiveAllAward());
  Server(R"({"MsgType":131,"Action":1,"seven":[1,"2",3,3,3,3,3]})");
  EXPECT_EQ(g_ServerAwards.GetOpenDay(), 2);
  Server(R"({"MsgType":131,"Action":2,"day":2})");
  Server(R"({"MsgType":131,"Action":2,"day":8})");
  EXPECT_FALSE(g_ServerAwards.IsOpenAwardPrompt());
  Server(R"({"MsgType":131,"Action":3,
    "info":{"month":5,"maxnum":10,"checkinnum":6,"cansign":0,"supply":1}})");
  EXPECT_EQ(g_ServerAwards.GetCheckInSupplyNum(1), 2) << "VIP 1 has three, one of them is used";
  EXPECT_EQ(g_ServerAwards.GetCheckInSupplyNum(15), 4) << "no more than he has missed";
  TellNewDay();
  EXPECT_TRUE(g_ServerAwards.IsOpenAwardPrompt() && g_ServerAwards.IsCheckInPrompt());
  EXPECT_EQ(g_ServerAwards.GetOpenDay(), 3);
  Server(R"({"MsgType":131,"Action":12,"info":[1,0]})");
  EXPECT_TRUE(g_ServerAwards.IsGetLvPrize(1));
  EXPECT_FALSE(g_ServerAwards.IsGetLvPrize(2) || g_ServerAwards.IsGetLvPrize(3));

  Server(R"({"MsgType":121,"Action":4,"open":1})");
  Server(R"({"MsgType":131,"Action":15,"score":9,"stamina":20,"extra":5})");
  Server(R"({"MsgType":121,"Action":4,"open":0})");
  EXPECT_EQ(g_ServerAwards.stamina, 25) << "who has caught it keeps what it gave";
  Server(R"({"MsgType":121,"Action":4,"open":0})");
  EXPECT_EQ(g_ServerAwards.stamina, 0);
}

TEST_F(Records, ContestsAndRankings) {
  g_Hero.uid = 7;
  Server(R"({"MsgType":144,"Action":104,"activetype":1,"remain":50,"data":{"score":250,"price":[1]}})");
  EXPECT_TRUE(g_Contests.IsActivityPrompt(1));
  EXPECT_FALSE(g_Contests.IsActivityPrompt(2));
  Server(R"({"MsgType":144,"Action":104,"activetype":1,"remain":50,"data":{"score":250,"price":[1,2]}})");
  EXPECT_FALSE(g_Contests.IsActivityPrompt(1));
  Server(R"({"MsgType":144,"Action":105,"activetype":1,"rankinfo":[{"user_id":5},{"user_id":"7"}]})");
  EXPECT_EQ(std::pair(g_Contests.GetActivityRank(1), g_Contests.GetActivityRank(2)), std::pair(2, 0));

  Server(R"({"MsgType":144,"Action":38,"remaintime":50,"type":1})");
  Server(R"({"MsgType":144,"Action":39,"info":[{"name":"乙"}]})");
  const ParadeRecord& parade = g_Contests.parades[CContests::Level];
  EXPECT_EQ(std::pair(parade.type, parade.info.at(0).name), std::pair(1, std::string("乙")));
  EXPECT_EQ(Template::GetParadeReward(CContests::Level, 1, 1).at(0).id, 11003);
  EXPECT_TRUE(Template::GetParadeReward(CContests::Level, 1, 99).empty());

  Server(R"({"MsgType":126,"Action":6,
    "info":{"type":3,"List":[{"user_id":5,"name":"甲"}],"MyRank":{"rank":4}}})");
  EXPECT_EQ(g_RankLists[3].List.at(0).name, "甲");
  EXPECT_EQ(g_RankLists[3].MyRank->rank, 4);

  Server(R"({"MsgType":144,"Action":111,"remain":5,"info":[6,"30"]})");
  EXPECT_TRUE(g_Charges.IsFirstCharge(98) && !g_Charges.IsFirstCharge(30));

  Server(R"({"MsgType":144,"Action":58,"remain":"100"})");
  EXPECT_EQ(g_Contests.GetGachaTime(1001.5), 98.5);
  TellSecond(1100);
  EXPECT_EQ(g_Contests.gachaEnd, 0);

  Server(R"({"MsgType":110,"Action":2,"type":2,"challengeCount":3,"coolDown":{"2":30.2}})");
  EXPECT_EQ(g_DailyActivity.activityStagesCount[2], 3);
  EXPECT_EQ(g_DailyActivity.GetActivityStagesCoolDown(2), 31);
  Time.realTime += 31;
  EXPECT_EQ(g_DailyActivity.GetActivityStagesCoolDown(2), 0);
}

TEST_F(Records, TitlesShowWhatIsWornFirst) {
  Server(R"({"MsgType":135,"Action":1,"TitleInfo":[{"type":8005,"iswear":0,"remaintime":-5},
    {"type":8003,"iswear":0},{"type":8009,"iswear":1,"remaintime":50}]})");
  std::string shown;
  for (auto& title : g_Titles.GetShowTitleList())
    shown += std::to_string(title.row->entry) + (title.owned ? "+ " : " ");
  EXPECT_TRUE(shown.starts_with("8009+ 8003+ 8005+ 8001 8002 8004 8006 ")) << shown;
}

TEST_F(Records, TheStrongestOfEachCharacterCanTrain) {
  Server(R"({"MsgType":107,"Action":1,"WarriorInfo":[
    {"entry":250140001,"level":5},{"entry":250150001,"level":90},
    {"entry":250240001,"level":9},{"entry":250340001,"level":2},{"entry":250340002,"level":3}]})");
  Server(R"({"MsgType":107,"Action":82,"stageInfo":[{"isSuccess":1,"layout":[250240001]},{"isSuccess":0}]})");
  std::string heroes;
  for (const WarriorPtr& hero : g_Trials.GetTrialChooseWarriors())
    heroes += std::to_string(hero->GetID()) + " ";
  EXPECT_EQ(heroes, "250150001 250340002 250240001 ");
  EXPECT_EQ(g_Trials.GetTrialCurStageId(), 60002);
}
