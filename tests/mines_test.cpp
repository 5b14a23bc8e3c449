// Mines, the secret area, lords, institutes and the motorcycle's track.
#include "data/datadef.h"
#include "data/itemtables.h"
#include "data/modetables.h"
#include "data/template/avatartemplate.h"
#include "data/template/config_magic_school.h"
#include "data/template/config_magic_school_buy.h"
#include "data/template/creaturetemplate.h"
#include "data/template/crusadespeedtemplate.h"
#include "data/template/crusadetemplate.h"
#include "data/template/itemtemplate.h"
#include "data/template/lordvectortemplate.h"
#include "data/template/motocyclestageitemtemplate.h"
#include "data/template/plunderleveltemplate.h"
#include "data/template/rankprizemotocycletemplate.h"
#include "data/template/secretcollegetemplate.h"
#include "data/template/secretleveltemplate.h"
#include "data/template/secretprotecttemplate.h"
#include "data/template/secrettemplate.h"
#include "data/template/stagetemplate.h"
#include "lib/clock.h"
#include "logic/hero.h"
#include "logic/plunder.h"
#include "logic/secretarea.h"
#include "tabletest.h"

using Mines = TableTest;

TEST_F(Mines, LieOnWholePages) {
  std::size_t placed = 0;
  for (int area : {PlunderLvType::Low, PlunderLvType::High})
    for (int type : {PlunderType::Gold, PlunderType::Diamond}) {
      auto& pages = Template::GetPlunderTempByType(area, type);
      ASSERT_EQ(pages.size(), 4u);
      for (auto& page : pages) {
        ASSERT_FALSE(page.empty());
        for (auto* mine : page) {
          ASSERT_TRUE(mine) << "a gap";
          EXPECT_EQ(mine->pattern, page.front()->pattern) << mine->id;
          EXPECT_EQ(Template::GetPlunderType(*mine), type) << mine->id;
          placed += mine->id > 1000;
        }
      }
      EXPECT_EQ(pages.back(), Template::MinePage{Find<PlunderTemplate>(type)}) << "the public mine";
    }
  EXPECT_EQ(placed + 2, Rows<PlunderTemplate>().size()) << "a mine that nobody can see";
  EXPECT_EQ(Template::GetPlunderTempByTypePage(PlunderLvType::Low, PlunderType::Gold, 1)[0]->id, 1001);
  EXPECT_TRUE(Template::GetPlunderTempByTypePage(PlunderLvType::Low, PlunderType::Gold, 5).empty());
  EXPECT_TRUE(Template::GetPlunderTempByTypePage(PlunderLvType::Low, PlunderType::Energy, 1).empty());
}

TEST_F(Mines, PlacesToFightAndWorkExist) {
  for (auto& place : Rows<SecretTemplate>()) {
    Exists<AvatarTemplate>(place.avatar, place.name);
    Pays(place.Reward, place.name);
    EXPECT_EQ(place.collider.size(), 2u);
    EXPECT_TRUE(std::ranges::is_sorted(FindAll<&SecretLevelTemplate::type>(place.type), {},
                                       &SecretLevelTemplate::combat));
    EXPECT_TRUE(std::ranges::is_sorted(FindAll<&SecretcollegeTemplate::type>(place.type), {},
                                       &SecretcollegeTemplate::number));
  }
  for (auto& guard : Rows<SecretprotectTemplate>())
    EXPECT_TRUE(Template::GetItemTemplate(guard.itemid)) << guard.itemid;

  for (auto& lord : Rows<CrusadeTemplate>()) {
    Exists<LordVectorTemplate>(lord.crusadeID, lord.name);
    for (int stage : lord.randstageids) Exists<StageTemplate>(stage, lord.name);
    for (int model : lord.randmodelids) Exists<CreatureTemplate>(model, lord.name);
    for (int reward : {lord.stageprize, lord.activeprizeid}) Pays(reward, lord.name);
  }
  for (auto& institute : Rows<config_magic_school>()) {
    Exists<StageTemplate>(institute.stageid, institute.name);
    Exists<CreatureTemplate>(institute.avata, institute.name);
    Pays(institute.rewardid, institute.name);
  }
  for (auto& thing : Rows<MotocycleStageItemTemplate>())
    Exists<CreatureTemplate>(thing.creatureEntry, "the track");
  HaveRows<config_magic_school_buy, RankprizeMotocycleTemplate>();
}

TEST_F(Mines, LordsBonusesAndPricesEndWithTheLast) {
  for (auto [attacks, bonus] : {std::pair{0, 0}, {1, 10}, {10, 100}, {11, 100}})
    EXPECT_EQ(Template::GetCrusadeBuffTemplate(1, attacks), bonus) << attacks;
  EXPECT_EQ(Template::GetCrusadeBuffTemplate(999, 1), 0);
  for (auto [seconds, price] :
       {std::pair{-5, 0}, {0, 0}, {1, 50}, {300, 50}, {301, 100}, {1800, 300}, {9999, 300}})
    EXPECT_EQ(Template::GetCrusadeSpeedCost(seconds), price) << seconds;
}

TEST_F(Mines, AreHeldOneOfAKind) {
  g_Hero.uid = 7;
  auto tell = [](Id mine, Id holder) {
    g_Plunder.UpdateResInfo(
        {.id = mine, .user_id = holder, .starttime = 100, .endtime = 200, .remaintime = 100});
  };
  using Ids = std::vector<Id>;
  tell(1002, 7);
  tell(1, 7);
  tell(1003, 7);
  EXPECT_EQ(g_Plunder.GetMyResInfo(), (Ids{1002, 1})) << "the second one shows once the first is free";
  EXPECT_EQ(g_Plunder.HasGotSameTypeMine(PlunderType::Gold), 1002);
  tell(1002, 8);
  tell(1003, 7);
  tell(99999, 7);
  EXPECT_EQ(g_Plunder.GetMyResInfo(), (Ids{1003, 1}));
  EXPECT_EQ(g_Plunder.HasGotSameTypeMine(PlunderType::Diamond), 0);
  g_Plunder = {};
  g_Hero = {};
}

TEST_F(Mines, TheDeadPayForEachMinuteThatTheySpare) {
  Time.SetServerTime(1000);
  for (auto [seconds, price] : {std::pair{-5, 0}, {0, 0}, {59, 1}, {61, 1}, {181, 2}, {600, 5}}) {
    const JsonValue fallen = {{"death_end_time", 1000.5 + seconds}};
    g_SecretArea.SetMyData(fallen);
    EXPECT_EQ(g_SecretArea.GetRelivePrice(), price) << seconds;
  }
  g_SecretArea = {};
}

TEST_F(Mines, WhoComesBackIsPaidOnlyForWhatIsNew) {
  Time.SetServerTime(10'250);
  const JsonValue occupied = {{"hang_up_time", 10'000}, {"secret_id", 1}};
  g_SecretArea.SetMyData(occupied);
  EXPECT_TRUE(g_SecretArea.CountDownMyLeftTime().empty()) << "two periods have been counted before";
  Time.SetServerTime(10'360);
  EXPECT_EQ(g_SecretArea.CountDownMyLeftTime(), (std::vector{CSecretArea::Reward, CSecretArea::End}));
  EXPECT_TRUE(g_SecretArea.CountDownMyLeftTime().empty());
  g_SecretArea = {};
}
