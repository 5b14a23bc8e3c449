// Each item tells where it is to be had: what stands there gives it.
#include "data/itemtables.h"
#include "data/template/activeallpersontemplate.h"
#include "data/template/activeallranktemplate.h"
#include "data/template/activeexchangetemplate.h"
#include "data/template/activelychargeparadetemplate.h"
#include "data/template/activelychargetemplate.h"
#include "data/template/activitypointtemplate.h"
#include "data/template/chargeawardtemplate.h"
#include "data/template/chargefestivaltemplate.h"
#include "data/template/christmasranktemplate.h"
#include "data/template/christmasscoretemplate.h"
#include "data/template/club_heroprize.h"
#include "data/template/club_prize.h"
#include "data/template/club_stage.h"
#include "data/template/club_war_prize.h"
#include "data/template/config_magic_school.h"
#include "data/template/crossserverpkprizetemplate.h"
#include "data/template/crusadetemplate.h"
#include "data/template/dailyprizemotocycletemplate.h"
#include "data/template/expeditionrewardcosttemplate.h"
#include "data/template/extremeprizetemplate.h"
#include "data/template/extremetemplate.h"
#include "data/template/festivaldaytemplate.h"
#include "data/template/gemuptemplate.h"
#include "data/template/lucky_wheel_prize.h"
#include "data/template/lucky_wheel_rate.h"
#include "data/template/newgoldeggtemplate.h"
#include "data/template/openawardtemplate.h"
#include "data/template/paradetemplate.h"
#include "data/template/pkdefinetemplate.h"
#include "data/template/pkrankprizetemplate.h"
#include "data/template/pksegmenttemplate.h"
#include "data/template/questtemplate.h"
#include "data/template/rankprizemotocycletemplate.h"
#include "data/template/saleothertemplate.h"
#include "data/template/saletemplate.h"
#include "data/template/secrettemplate.h"
#include "data/template/seven_quest.h"
#include "data/template/shoptemplate.h"
#include "data/template/stageactivitytemplate.h"
#include "data/template/stagetemplate.h"
#include "data/template/superheroesfavortemplate.h"
#include "data/template/treasuretemplate.h"
#include "data/template/vipgifttemplate.h"
#include "data/template/warriorbreaktemplate.h"
#include "data/template/warriorcompoundtemplate.h"
#include "data/template/warriormemoirtemplate.h"
#include "data/template/warriorqualitytemplate.h"
#include "data/template/weekactivitypointtemplate.h"
#include "data/template/worldbossdamageprizetemplate.h"
#include "data/template/worldbossrankprizetemplate.h"
#include "data/warriortables.h"
#include "demo/server.h"
#include "gametest.h"
#include "host/panels.h"
#include "host/play.h"
#include "host/scripthelp.h"
#include "lib/file.h"
#include "logic/clubmgr.h"
#include "logic/dailyactivity.h"
#include "logic/hero.h"
#include "logic/shopcache.h"
#include "network/msgshop.h"
#include "ui/hyperlink/hyperlinkobj.h"

namespace {

using Things = std::set<Id>;

Things operator+(Things all, const Things& more) {
  all.insert(more.begin(), more.end());
  return all;
}

// What a cell gives: an item, items, a reward or one of several.

Things Given(Id item) { return {item}; }
Things Given(const Item& item) { return {item.id}; }
Things Given(const Items& items) {
  Things given;
  for (const Item& item : items) given.insert(item.id);
  return given;
}
Things Given(int reward) { return Given(Template::GetRewardItems(reward, 1)); }
Things Given(const std::vector<int>& rewards) {
  Things given;
  for (int reward : rewards) given = given + Given(reward);
  return given;
}

template <auto... Columns>
void Add(Things& all, const auto& row) {
  ((all = all + Given(row.*Columns)), ...);
}

/// What these columns of a table give.
template <auto Column, auto... Columns>
Things In() {
  Things given;
  for (const auto& row : Rows<decltype(detail::RowOf(Column))>()) Add<Column, Columns...>(given, row);
  return given;
}

/// The same, in the rows of one kind.
template <auto Kind, auto... Columns>
Things Of(int kind) {
  Things given;
  for (const auto* row : FindAll<Kind>(kind)) Add<Columns...>(given, *row);
  return given;
}

/// Events run in one of their variants.
template <auto Variant, auto... Columns>
Things Event() {
  return Of<Variant, Columns...>(Demo::kVariant);
}

Things DailyStage(int kind) {
  Things given;
  for (auto [stage, level] : FindBy<&StageActivityTemplate::type>(kind)->stageEntries)
    given = given + Given(Find<StageTemplate>(stage)->dropEntries);
  return given;
}

Things MainStages() {
  Things given;
  for (const StageTemplate& stage : Rows<StageTemplate>())
    if (stage.stageType == 1) given = given + Given(stage.dropEntries);
  return given;
}

Things Heroes() {
  Things heroes;
  for (const auto& recipe : Rows<WarriorCompoundTemplate>()) heroes.insert(recipe.card);
  return heroes;
}

/// The server fills it anew every six hours.
Things SpecialShop() {
  Things sold;
  Play play;
  EXPECT_EQ(play.Run(assetFolder + "/demo.play"), "");
  OnLoginBegin("player", "demo", "demo");
  for (int visit = 0; visit < 60; ++visit) {
    ScriptHelp::Step(1);
    g_MsgShop.QueryShop(ShopType::Normal, ShopPageType::Normal);
    ScriptHelp::Step(1);
    if (const auto* page = g_ShopCache.GetShopPageData(ShopType::Normal, ShopPageType::Normal))
      for (const ShopGoodsRecord& goods : page->ItemInfo) sold.insert(goods.itemType);
    ScriptHelp::SetDeviceTime(ScriptHelp::DeviceTime() + 6 * 3600);
  }
  UIUtility::CloseAllPanels();
  return sold;
}

/// With what is in its boxes, and the gems that are combined from its own.
Things Unpacked(Things given) {
  for (std::vector<Id> more(given.begin(), given.end()); !more.empty();) {
    const Id id = more.back();
    more.pop_back();
    Things found;
    auto* item = Find<ItemTemplate>(id);
    if (item && (item->useType == UseItemType::UseToFixReward || item->useType == UseItemType::UseToChoose))
      found = Given(int(item->effect));
    if (auto* gem = FindBy<&GemUpTemplate::gem>(id)) found.insert(gem->nextgem);
    for (Id one : found)
      if (given.insert(one).second) more.push_back(one);
  }
  return given;
}

/// By the way's number.
std::map<int, Things> Ends() {
  const Things quests = In<&QuestTemplate::prizeID>() + In<&ActivityPointTemplate::award>() +
                        In<&WeekActivityPointTemplate::award>();
  const Things events = Event<&ChargeAwardTemplate::type1, &ChargeAwardTemplate::reward>() +
                        Event<&chargefestivalTemplate::type, &chargefestivalTemplate::items>() +
                        Event<&ActivelyChargeTemplate::type, &ActivelyChargeTemplate::price,
                              &ActivelyChargeTemplate::conPrice>() +
                        Event<&ActivelyChargeParadeTemplate::type, &ActivelyChargeParadeTemplate::items>() +
                        Event<&ParadeTemplate::type, &ParadeTemplate::prize>() +
                        Event<&ActiveAllRankTemplate::type, &ActiveAllRankTemplate::price>() +
                        In<&ActiveAllPersonTemplate::price>() +
                        Event<&FestivalDayTemplate::type, &FestivalDayTemplate::items>() +
                        Event<&ActiveExchangeTemplate::type, &ActiveExchangeTemplate::additem>() +
                        Event<&ChristmasScoreTemplate::type, &ChristmasScoreTemplate::prize>() +
                        Event<&ChristmasRankTemplate::type, &ChristmasRankTemplate::prize>() +
                        Event<&SuperHeroesFavorTemplate::type, &SuperHeroesFavorTemplate::prize>() +
                        Event<&NewGoldEggTemplate::type, &NewGoldEggTemplate::price1>() +
                        In<&SaleTemplate::items>() + In<&SaleOtherTemplate::items>();
  constexpr Id kHammer = 2003, kRunes = 1003, kFirstTopUp = 8001, kCarnivalStar = 8006, kArenaKing = 8007;
  return {
      {3, Of<&ShopTemplate::type, &ShopTemplate::item>(2)},
      {4, Of<&ShopTemplate::type, &ShopTemplate::item>(1)},
      {5, Of<&ShopTemplate::type, &ShopTemplate::item>(3)},
      {7, In<&CrusadeTemplate::stageprize, &CrusadeTemplate::activeprizeid>()},
      {8, In<&PkSegmentTemplate::prize>() + In<&PkDefineTemplate::winPrize>()},
      {9, In<&PkRankPrizeTemplate::prize>()},
      {11, events + Given(kHammer)},
      {12, DailyStage(11)},
      {13, DailyStage(12)},
      {17, DailyStage(CDailyActivity::Gold)},
      {18, DailyStage(CDailyActivity::Medicine)},
      {19, DailyStage(CDailyActivity::Material)},
      {20, DailyStage(CDailyActivity::Gem)},
      {23, In<&ExpeditionRewardCostTemplate::reward>()},
      {24, Heroes() + In<&WarriorCompoundTemplate::subitems>()},
      {29, Of<&ShopTemplate::type, &ShopTemplate::item>(4)},
      {32, Event<&lucky_wheel_rate::id, &lucky_wheel_rate::item>() +
               Event<&lucky_wheel_prize::id, &lucky_wheel_prize::prizeid>()},
      {33, quests},
      {40, In<&VipGiftTemplate::items>()},
      {57, In<&WorldBossRankPrizeTemplate::items>() + In<&WorldBossDamagePrizeTemplate::items>()},
      {61, Heroes()},
      {63, In<&club_stage::idreward, &club_stage::reward>()},
      {66, Given(kFirstTopUp)},
      {68, Of<&ShopTemplate::type, &ShopTemplate::item>(5)},
      {69, SpecialShop()},
      {70, In<&DailyprizeMotocycleTemplate::price>() + In<&RankprizeMotocycleTemplate::price>()},
      {71, In<&WarriorMemoirTemplate::stageReward, &WarriorMemoirTemplate::starPrice>()},
      {73, In<&config_magic_school::rewardid>()},
      {74, In<&club_war_prize::areward>()},
      {75, Event<&extremetemplate::type, &extremetemplate::itemid>() + In<&extremeprizetemplate::prizeid>()},
      {76, In<&SecretTemplate::Reward>()},
      {77, In<&OpenAwardTemplate::reward>()},
      {78, In<&seven_quest::prizeID>() + Given(kCarnivalStar)},
      {79, Given(kArenaKing)},
      {80, In<&CrossServerPkPrizeTemplate::Prize>()},
      {99, Given(kRunes)},
      {100, MainStages()},
  };
}

}  // namespace

/// Balances are left out: they come from everywhere.
TEST(Sources, GiveWhatItemsSay) {
  std::map<int, Things> ends = Ends();
  for (auto& [way, given] : ends) given = Unpacked(std::move(given));
  g_Hero.level = int(1e6);
  g_ClubMgr.me.clubid = 5;
  auto check = [&](const ItemTemplate& item) {
    for (int way : item.hyperlink) {
      const HyperlinkObj link(way);
      auto end = ends.find(way);
      // What is closed for good promises nothing.
      if (end == ends.end()) EXPECT_FALSE(link.Available()) << "what is there to be had at " << way << "?";
      else
        EXPECT_TRUE(end->second.contains(item.entry))
            << item.entry << " " << item.name << " isn't to be had at " << way << link.LinkTitle()
            << link.LinkName();
    }
  };
  for (const ItemTemplate& item : Rows<ItemTemplate>())
    if (item.bagType || item.mainType == ItemMainTypes::Warrior) check(item);
  for (const TreasureTemplate& mech : Rows<TreasureTemplate>())
    if (mech.cimelia) check(*Template::GetItemTemplate(mech.cimelia));
}

/// The collection begins with the second quality: who stands there can be summoned, and nobody else.
TEST(Sources, SoulsSummonHeroesAndHeroesRaiseOthers) {
  Things summoned, souls;
  for (int quality = 2; quality <= 6; ++quality)
    for (int faction = 1; faction <= 3; ++faction)
      for (const auto* card : Template::GetWarriorCardTemplateByQualityAndClassfy(quality, faction)) {
        summoned.insert(card->entry);
        souls = souls + Given(FindBy<&WarriorCompoundTemplate::card>(card->entry)->subitems);
      }
  for (const ItemTemplate& item : Rows<ItemTemplate>()) {
    if (item.mainType != ItemMainTypes::Soul) continue;
    EXPECT_TRUE(souls.contains(item.entry)) << item.entry << " " << item.name << " summons nobody";
  }
  for (Id material : In<&WarriorBreakTemplate::item>() + In<&WarriorQualityTemplate::items>()) {
    if (Template::GetItemTemplate(material)->mainType != ItemMainTypes::Warrior) continue;
    EXPECT_TRUE(summoned.contains(material)) << material << " can't be summoned and is asked for";
  }
}
