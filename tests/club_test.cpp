// Clubs, their dungeon and war, the arena, the ladder and the tournament.
#include "data/datadef.h"
#include "data/template/athleticehisprizetemplate.h"
#include "data/template/athleticsredpacket.h"
#include "data/template/athleticstemplate.h"
#include "data/template/avatartemplate.h"
#include "data/template/club_herochangecost.h"
#include "data/template/club_heroprize.h"
#include "data/template/club_herorollicon.h"
#include "data/template/club_icon.h"
#include "data/template/club_invest.h"
#include "data/template/club_level.h"
#include "data/template/club_prize.h"
#include "data/template/club_stage.h"
#include "data/template/club_war.h"
#include "data/template/club_war_prize.h"
#include "data/template/clubgift.h"
#include "data/template/crossserverpkbettemplate.h"
#include "data/template/crossserverpkprizetemplate.h"
#include "data/template/crossserverpktemplate.h"
#include "data/template/pkdefinetemplate.h"
#include "data/template/pkrankprizetemplate.h"
#include "data/template/pksegmenttemplate.h"
#include "data/template/serverpkfightprizetemplate.h"
#include "data/template/stagetemplate.h"
#include "tabletest.h"

namespace {

class Club : public TableTest {
 protected:
  /// Bands of ranks follow each other without a gap.
  template <auto First, auto Last>
  static void ExpectWholeBands(const auto& bands, int from) {
    for (auto* band : bands) {
      EXPECT_EQ(band->*First, from);
      EXPECT_GE(band->*Last, band->*First);
      from = band->*Last + 1;
    }
  }
  template <class Row>
  static std::vector<const Row*> All() {
    std::vector<const Row*> rows;
    for (const Row& row : Rows<Row>()) rows.push_back(&row);
    return rows;
  }
};

}  // namespace

TEST_F(Club, DungeonAndWarNameWhatExists) {
  for (auto& boss : Rows<club_stage>()) {
    Exists<StageTemplate>(boss.stageid, boss.bossname);
    Exists<AvatarTemplate>(boss.avatarID, boss.bossname);
    EXPECT_EQ((FindBy<&club_stage::chapter, &club_stage::stagetype>(boss.chapter, boss.stagetype)), &boss);
    EXPECT_EQ(boss.idreward.size(), boss.nums.size());
    for (int reward : boss.idreward) Pays(reward, boss.bossname);
    Pays(boss.reward, boss.name);
  }
  for (auto& place : Rows<club_war>()) {
    Exists<AvatarTemplate>(place.avatarid, place.name);
    for (auto& [target, seconds] : place.time) Exists<club_war>(target, place.name);
  }
  Exists<club_war>(ConstantTemplate.CLUBWAR_BOSS_ID, "CLUBWAR_BOSS_ID");
  const club_war* start = FindBy<&club_war::type, &club_war::pos>(2, 1);
  EXPECT_EQ(start->GetMoveTime(6), 20);
  EXPECT_EQ(start->GetMoveTime(102), 0);
  for (int ranking : {1, 2})
    ExpectWholeBands<&club_war_prize::minrank, &club_war_prize::maxrank>(
        FindAll<&club_war_prize::type>(ranking), 1);

  for (auto& box : Rows<club_prize>()) Pays(box.idprize, "investing");
  for (auto& throws : Rows<club_heroprize>()) Pays(throws.idprize, "the dice");
  for (int level = 1; level <= 30; ++level) EXPECT_TRUE(Find<ClubGift>(level)) << level;
  HaveRows<club_icon, club_invest, club_heroRollIcon>();
}

TEST_F(Club, TheTopHoldsForAllAbove) {
  EXPECT_EQ(FindOrLast<club_level>(3)->peoplenums, 24);
  EXPECT_EQ(FindOrLast<club_level>(16)->level, 15);
  EXPECT_EQ(FindOrLast<club_heroChangeCost>(31)->num, 500);
}

TEST_F(Club, EveryRankHasItsReward) {
  ExpectWholeBands<&PkRankPrizeTemplate::minRank, &PkRankPrizeTemplate::maxRank>(All<PkRankPrizeTemplate>(),
                                                                                 1);
  ExpectWholeBands<&CrossServerPkPrizeTemplate::minRank, &CrossServerPkPrizeTemplate::maxRank>(
      All<CrossServerPkPrizeTemplate>(), 1);
  auto tiers = All<PkSegmentTemplate>();
  std::ranges::reverse(tiers);
  ExpectWholeBands<&PkSegmentTemplate::minScore, &PkSegmentTemplate::maxScore>(tiers, 0);
  EXPECT_TRUE(std::ranges::is_sorted(Rows<AthleticsTemplate>(), {}, &AthleticsTemplate::rank));
  for (auto& milestone : Rows<AthleticeHisprizeTemplate>()) Pays(milestone.idreward, "the arena");
  for (auto& packet : Rows<AthleticsRedPacket>()) Pays(packet.rewardID, "a red packet");
  EXPECT_EQ(Find<PkDefineTemplate>(1)->pkTimes, 5);
}

TEST_F(Club, TheTournamentCanBeBetOn) {
  for (int round :
       {SCPKGameType::Top_16, SCPKGameType::Top_8, SCPKGameType::Semifinal, SCPKGameType::Final}) {
    EXPECT_EQ(FindAll<&CrossServerPkTemplate::type>(round).size(), round == SCPKGameType::Final ? 6u : 4u)
        << "betting and the fights";
    EXPECT_EQ(FindAll<&CrossServerPkBetTemplate::type>(round).size(), 2u);
    EXPECT_TRUE(FindBy<&ServerPkFightPrizeTemplate::type>(round));
  }
}
