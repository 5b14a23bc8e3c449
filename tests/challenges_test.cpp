// The expedition, training, the world's boss and the heroes' stories.
#include "data/itemtables.h"
#include "data/modetables.h"
#include "data/template/avatartemplate.h"
#include "data/template/creaturetemplate.h"
#include "data/template/dtcombatcustomstemplate.h"
#include "data/template/dtcombateventtemplate.h"
#include "data/template/dtcombatratetemplate.h"
#include "data/template/dtcombattemplate.h"
#include "data/template/dtcombatviptemplate.h"
#include "data/template/expeditionfightrewardpointtemplate.h"
#include "data/template/expeditionrewardcosttemplate.h"
#include "data/template/itemtemplate.h"
#include "data/template/stagetemplate.h"
#include "data/template/warriorcardtemplate.h"
#include "data/template/warriormemoirtalktemplate.h"
#include "data/template/warriormemoirtemplate.h"
#include "data/template/worldbossdamageprizetemplate.h"
#include "data/template/worldbossrankprizetemplate.h"
#include "tabletest.h"

namespace {

class Challenges : public TableTest {
 protected:
  static void ItemsExist(const std::vector<Id>& items, std::string_view who) {
    for (Id item : items) EXPECT_TRUE(Template::GetItemTemplate(item)) << who << " names item " << item;
  }
};

}  // namespace

TEST_F(Challenges, TheExpeditionCanBeWalked) {
  for (int gate = 1; gate <= 50; ++gate)
    for (int star = 1; star <= 3; ++star) {
      auto* fight =
          FindBy<&ExpeditionFightRewardPointTemplate::gates, &ExpeditionFightRewardPointTemplate::star>(gate,
                                                                                                        star);
      ASSERT_TRUE(fight) << gate << " " << star;
      Exists<StageTemplate>(fight->idstage, "the expedition");
    }
  int chests = 0;
  for (int stars = 0; (stars = Template::GetNextExpRewardStar(stars)); ++chests)
    for (int times : {1, 2}) {
      auto* chest =
          FindBy<&ExpeditionRewardCostTemplate::guanka, &ExpeditionRewardCostTemplate::times>(stars, times);
      ASSERT_TRUE(chest) << stars;
      Pays(chest->reward, "a chest");
      ItemsExist(chest->campaignitem, "a chest");
    }
  EXPECT_EQ(chests, 25);
  EXPECT_EQ(Template::GetNextExpRewardStar(7), 0) << "no chest takes 7 stars";

  int floor = 0;
  while (auto* choice = Template::GetNextExpBuffTemplate(floor))
    EXPECT_EQ(choice->floor, std::exchange(floor, choice->floor) + 2);
  EXPECT_EQ(floor, 50);
  EXPECT_EQ(Template::GetNextExpBuffTemplate(3), nullptr);
}

TEST_F(Challenges, EveryHeroCanTrain) {
  for (auto& place : Rows<DtcombatcustomsTemplate>()) {
    Exists<StageTemplate>(place.customs, place.desc);
    for (int reward : {place.reward1, place.reward2}) Pays(reward, place.desc);
    for (int card : {place.guardid, place.train}) Exists<WarriorCardTemplate>(card, place.desc);
    for (int card : place.eventid) Exists<WarriorCardTemplate>(card, place.desc);
    ItemsExist(place.drop1, place.desc);
    ItemsExist(place.drop2, place.desc);
  }
  for (auto& hero : Rows<DtcombatTemplate>()) {
    Exists<WarriorCardTemplate>(hero.itemid, "training");
    ItemsExist({hero.fragment}, "training");
  }
  for (int hours : ConstantTemplate.TrialFightHour)
    EXPECT_TRUE(FindBy<&DtcombatrateTemplate::type>(hours)) << hours;
  HaveRows<DtcombateventTemplate, DtcombatvipTemplate, WorldBossDamagePrizeTemplate,
           WorldBossRankPrizeTemplate>();
}

TEST_F(Challenges, HeroesTellTheirStoriesInOrder) {
  int before = 0;
  for (auto& stage : Rows<WarriorMemoirTemplate>()) {
    EXPECT_EQ(stage.needStageEntries, std::exchange(before, stage.stageid)) << stage.name;
    Exists<StageTemplate>(stage.stageid, stage.name);
    Exists<CreatureTemplate>(stage.creatureid, stage.name);
    for (Id model : {stage.avatarId, stage.leftWeaponAvatarEntry, stage.rightWeaponAvatarEntry})
      Exists<AvatarTemplate>(model, stage.name);
    Pays(stage.stageReward, stage.name);
    EXPECT_EQ(FindAll<&WarriorMemoirTalkTemplate::talkid>(stage.type).size(), 3u) << stage.name;
  }
}
