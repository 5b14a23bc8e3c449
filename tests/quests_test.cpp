// Quests, shops and the exchange of heroes: what they name exists, and what is on offer follows player and
// day.
#include "data/datadef.h"
#include "data/itemtables.h"
#include "data/questtables.h"
#include "data/shoptables.h"
#include "data/template/activitypointtemplate.h"
#include "data/template/currencytemplate.h"
#include "data/template/fineshop.h"
#include "data/template/itemtemplate.h"
#include "data/template/questachievetemplate.h"
#include "data/template/shopdimondtemplate.h"
#include "data/template/shoptemplate.h"
#include "data/template/stagetemplate.h"
#include "data/template/superheroesfavortemplate.h"
#include "data/template/superheroestemplate.h"
#include "data/template/viptemplate.h"
#include "data/template/warriorcardtemplate.h"
#include "data/template/warriorsupchangelevel.h"
#include "data/template/weekactivitypointtemplate.h"
#include "logic/hero.h"
#include "logic/questsystem.h"
#include "logic/stages.h"
#include "tabletest.h"

using Quests = TableTest;

TEST_F(Quests, CanBeDoneAndPay) {
  std::int64_t achievementPoints = 0;
  for (auto& quest : Rows<QuestTemplate>()) {
    Exists<QuestTemplate>(quest.idPrevQuest, quest.name);
    Exists<StageTemplate>(quest.needStageEntries, quest.name);
    if (quest.type == QUEST_TYPE::QUEST_TYPE_KillCreature) Exists<StageTemplate>(quest.typeData, quest.name);
    EXPECT_NE(quest.prizeID.empty(), quest.mode != QUEST_MODE::QUEST_MODE_HeroChange) << quest.name;
    for (int prize : quest.prizeID) {
      Pays(prize, quest.name);
      if (quest.mode != QUEST_MODE::QUEST_MODE_Achieve) continue;
      for (const Reward& reward : Template::GetRewards(prize, g_Hero.GetLevel()))
        if (reward.itemEntry == 24) achievementPoints += reward.itemCount;
    }
  }
  for (auto& chest : Rows<QuestAchieveTemplate>()) Pays(chest.reward, "achievements");
  EXPECT_GE(achievementPoints, Rows<QuestAchieveTemplate>().back().score) << "the last chest stays shut";
  for (auto& chest : Rows<ActivityPointTemplate>()) Pays(chest.award, "a day's activity");
  for (auto& chest : Rows<WeekActivityPointTemplate>()) Pays(chest.award, "a week's activity");
}

TEST_F(Quests, PayByProfession) {
  const QuestTemplate one{.prizeID = {7}}, two{.prizeID = {7, 8}}, none{};
  for (auto [quest, profession, prize] : {std::tuple(&two, 0, 7),
                                          {&two, 2, 7},
                                          {&two, 111004, 7},
                                          {&two, 111006, 8},
                                          {&two, 111008, 7},
                                          {&one, 111006, 7},
                                          {&none, 111004, 0}})
    EXPECT_EQ(Template::GetQuestPrizeID(*quest, profession), prize) << profession;
}

bool IsPassed(int stage) { return g_Stages.IsStageOpen(stage); }

TEST_F(Quests, OpenByLevelAndStage) {
  JsonValue row = {{"id", -1}, {"mode", 1}, {"needLevel", 20}, {"needStageEntries", 10010}};
  ASSERT_EQ(g_Table<QuestTemplate>.Put(row), "");
  auto open = [](int level, int stars) {
    g_Hero.level = level;
    g_Stages.stages[10010] = {10010, stars};
    return std::ranges::count(Template::GetCanDailyQuestTemplates(g_Hero.GetLevel(), IsPassed), -1,
                              &QuestTemplate::id);
  };
  EXPECT_EQ(open(20, 1), 1);
  EXPECT_EQ(open(19, 1), 0);
  EXPECT_EQ(open(20, 0), 0);
  g_Stages = {};
  EXPECT_EQ(std::ranges::count(Template::GetCanDailyQuestTemplates(g_Hero.GetLevel(), IsPassed), -1,
                               &QuestTemplate::id),
            0);
  for (auto* quest : Template::GetCanAchieveQuestTemplates(g_Hero.GetLevel(), IsPassed))
    EXPECT_EQ(quest->mode, 6) << quest->name;
  EXPECT_FALSE(Template::GetCanAchieveQuestTemplates(g_Hero.GetLevel(), IsPassed).empty());
}

TEST_F(Quests, WhatIsDoneComesFirst) {
  const int mode[] = {1, 1, 2, 2, 3, 6, 6, 1};
  const int status[] = {2, 1, 2, 4, 2, 1, 2, 2};
  std::string quests;
  for (int i = 0; i < 8; ++i) {
    JsonValue row = {{"id", 900001 + i}, {"mode", mode[i]}, {"needLevel", i == 7 ? 999 : 1}};
    ASSERT_EQ(g_Table<QuestTemplate>.Put(row), "");
    quests += Format(R"(%s{"idQuestType":%d,"QuestStatus":%d})", i ? "," : "", 900001 + i, status[i]);
  }
  g_Hero.level = 50;
  ProcessTcpJsonMsg(R"({"MsgType":111,"Action":1,"questInfo":[)" + quests + "]}");
  auto ids = [](const std::vector<CQuestData>& list) {
    std::vector<int> ids;
    for (const CQuestData& quest : list) ids.push_back(quest.idQuestType - 900000);
    return ids;
  };
  EXPECT_EQ(ids(g_QuestSystem.GetQuestShowList()), (std::vector{3, 1, 4, 2}));
  EXPECT_EQ(ids(g_QuestSystem.GetAchieveQuestShowList()), (std::vector{7, 6}));
  EXPECT_TRUE(g_QuestSystem.IsNormalPrompt() && g_QuestSystem.IsAchievePrompt());
  g_QuestSystem = {};
  g_Hero.mAchievementOfIntegral = 50;
  EXPECT_TRUE(g_QuestSystem.IsAchievePrompt());
  ProcessTcpJsonMsg(R"({"MsgType":153,"Action":10,"Info":[{"isget":[1]},{},{"isget":[2,2]}]})");
  EXPECT_FALSE(g_QuestSystem.IsNormalPrompt() || g_QuestSystem.IsAchievePrompt());
  g_QuestSystem = {};
  g_Hero = {};
}

TEST_F(Quests, StagesArePassedWhenTheServerSaysSo) {
  ProcessTcpJsonMsg(R"({"MsgType":3,"Action":1,"Info":[[10010,2,5],{"stageID":10011,"star":0}]})");
  EXPECT_TRUE(IsPassed(10010));
  EXPECT_FALSE(IsPassed(10011));
  ProcessTcpJsonMsg(R"({"MsgType":3,"Action":2,"newrep":{"stageID":"10011","star":"1"}})");
  EXPECT_TRUE(IsPassed(10011));
  ProcessTcpJsonMsg(
      R"({"MsgType":3,"Action":24,"list":[{"idstage":20001,"star":3},{"idstage":20002,"star":2}]})");
  EXPECT_TRUE(g_Stages.IsBossStagePerfect(20001));
  EXPECT_FALSE(g_Stages.IsBossStagePerfect(20002));
  g_Stages = {};
}

TEST_F(Quests, ShopsSellWhatExists) {
  for (int shop = GuaJi_ShopType::ExpedNormal; shop <= GuaJi_ShopType::RankingNormal; ++shop) {
    int pos = 0;
    for (auto* goods : FindAll<&ShopTemplate::type>(shop)) {
      EXPECT_EQ(goods->pos, ++pos) << "windows take the row's place for it";
      EXPECT_TRUE(Template::GetItemTemplate(goods->item)) << goods->item;
      Exists<CurrencyTemplate>(goods->payType, "a shop");
    }
    EXPECT_GT(pos, 0) << shop;
  }
  for (auto& goods : Rows<ShopDimondTemplate>())
    EXPECT_TRUE(Template::GetItemTemplate(goods.item)) << goods.item;
  EXPECT_EQ(Find<FineShop>(83)->recommend, 1);
}

TEST_F(Quests, HeroesAreExchangedByWeekday) {
  for (int weekday = 1; weekday <= 7; ++weekday) {
    auto forMedals = Template::GetWarriorExchangeTemplate(weekday);
    auto supreme = Template::GetNewWarrioSupchangetime(weekday);
    EXPECT_EQ(forMedals.size(), 3u);
    EXPECT_EQ(std::ranges::count(supreme, 1, &WarrioSupchangetime::sign), 1) << "the hero of the day";
    for (auto* offer : forMedals) Exists<WarriorCardTemplate>(offer->warriorid, "the exchange");
    for (auto* offer : supreme) Exists<WarriorCardTemplate>(offer->warriorid, "the exchange");
  }
  JsonValue sunday = {{"entry", 900}, {"day", 7}, {"warriorid", 25043}};
  ASSERT_EQ(g_Table<WarriorExchangeTemplate>.Put(sunday), "");
  auto offers = Template::GetWarriorExchangeTemplate(7);
  ASSERT_EQ(offers.size(), 4u) << "rows of day 0 and of day 7";
  EXPECT_EQ(offers[1]->warriorid, 25014);

  Template::LowerExchangeLimits();
  EXPECT_EQ(ConstantTemplate.GachaExcueChangeLevelLimit, 160);
  EXPECT_EQ(ConstantTemplate.GachaExcueChangeVipLimit, 10);

  for (auto& hero : Rows<SuperHeroesTemplate>()) {
    Exists<WarriorCardTemplate>(hero.warriorId, "a super hero");
    EXPECT_EQ((FindAll<&SuperHeroesFavorTemplate::type, &SuperHeroesFavorTemplate::sign>(hero.type, hero.sign)
                   .size()),
              3u);
  }
}

TEST_F(Quests, VipLevelsOpenConveniences) {
  JsonValue row = {{"entry", 900}, {"level4", 1}, {"level5", 1}, {"level6", 2}};
  ASSERT_EQ(g_Table<VipTemplate>.Put(row), "");
  EXPECT_EQ(VipTemplate::GetOpenLevel(900), 4);
  EXPECT_EQ(VipTemplate::GetOpenLevel(901), std::nullopt);
}
