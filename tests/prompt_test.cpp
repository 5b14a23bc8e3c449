#include "logic/promptmgr.h"

#include <map>
#include <set>
#include <sstream>

#include "data/constanttemplate.h"
#include "gametest.h"
#include "host/panels.h"
#include "host/scripthelp.h"
#include "logic/arena.h"
#include "logic/bagmgr.h"
#include "logic/hero.h"
#include "ui/prompt/unlock.h"
#include "ui/window.h"

namespace {

using enum PromptType;
using PromptMgr::FreshPrompt;
using PromptMgr::Scope;

bool wins = false;  ///< what the dot of the world boss tells

double now = 1000;

/// Lets everything happen that was asked for.
void Look() { PromptMgr::UpdatePrompt(now += 1); }

/// An open window with marks of these kinds, in their order.
struct Marked {
  Ref window;
  Marked(std::string_view name, std::initializer_list<const char*> kinds) : window(NewObject(name)) {
    for (const char* kind : kinds) NewObject(kind, window)->dot = kind;
    PromptMgr::InitPrompt(window);
  }
  ~Marked() { Destroy(window); }
  bool operator[](int mark) const { return window->children[mark]->active; }
};

struct Prompts : GameTest {
  void SetUp() override {
    g_Hero.level = 200;
    ConstantTemplate.MotorDailyTime = 3;
    wins = false;
    [[maybe_unused]] const Prompt prompts[] = {
        {WorldBoss, [] { return wins; }},
        {SinglePotentialToStimulate, [](int potential) { return potential > 2; }},
    };
    Look();
    Look();
  }
};

}  // namespace

TEST_F(Prompts, ARewardShowsOnEveryButtonAboveItWithinASecond) {
  Marked rewards("ArenaRewardPanel", {"ArenaHisReward"}), arena("ArenaPanel", {"ArenaReward"}),
      hall("AthleticsPanel", {"Arena"}), city("MainCityPanel", {"Athletics"}), main("MainPanel", {"Options"});
  g_Arena.hisRank = 1;
  FreshPrompt("ArenaRewardPanel", {ArenaHisReward});
  PromptMgr::UpdatePrompt(now + 0.9);
  EXPECT_FALSE(rewards[0]);
  Look();
  EXPECT_TRUE(rewards[0] && arena[0] && hall[0] && city[0] && main[0]);

  g_Arena.hisRank = 0;
  FreshPrompt("ArenaRewardPanel", {ArenaHisReward}, Scope::Local);
  Look();
  EXPECT_FALSE(rewards[0]);
  EXPECT_TRUE(arena[0] && main[0]);
}

TEST_F(Prompts, AKindThatWaitsIsNotTakenUpForAnotherWindow) {
  Marked challenges("ChallengePanel", {"WorldBoss"}), city("MainCityPanel", {"WorldBoss", "Challenge"});
  wins = true;
  FreshPrompt("ChallengePanel", {WorldBoss});
  FreshPrompt("MainCityPanel", {WorldBoss});
  Look();
  EXPECT_TRUE(challenges[0] && city[1]);
  EXPECT_FALSE(city[0]);
  FreshPrompt("MainCityPanel", {WorldBoss});
  Look();
  EXPECT_TRUE(city[0]);
}

TEST_F(Prompts, AWindowKeepsTheParameterOfItsMarks) {
  Marked training("TrainPotentialPanel", {"SinglePotentialToStimulate"});
  EXPECT_FALSE(training[0]);
  PromptMgr::InitPrompt(training.window, 3);
  EXPECT_TRUE(training[0]);
  FreshPrompt("TrainPotentialPanel", {SinglePotentialToStimulate});
  Look();
  EXPECT_TRUE(training[0]);
  PromptMgr::FreshAllPrompt("TrainPotentialPanel", Scope::Local, 2);
  Look();
  EXPECT_FALSE(training[0]);
}

TEST_F(Prompts, AClosedWindowStillTellsTheButtonsAboveIt) {
  Marked city("MainCityPanel", {"Challenge"});
  PromptMgr::FreshAllPrompt("NeverOpened");
  { Marked challenges("ChallengePanel", {"WorldBoss"}); }
  wins = true;
  PromptMgr::FreshAllPrompt("ChallengePanel");
  Look();
  EXPECT_TRUE(city[0]);
}

TEST_F(Prompts, AFloodOfRequestsLeavesTheButtonsAboveAlone) {
  Marked challenges("ChallengePanel", {"WorldBoss"}), city("MainCityPanel", {"Challenge"});
  for (int kind = 0; kind <= static_cast<int>(CSPkBubble); ++kind)
    if (PromptType(kind) != WorldBoss && PromptType(kind) != Challenge && PromptType(kind) != Options)
      FreshPrompt("NeverOpened", {PromptType(kind)}, Scope::Local);
  wins = true;
  FreshPrompt("ChallengePanel", {WorldBoss});
  Look();
  EXPECT_TRUE(challenges[0]);
  EXPECT_FALSE(city[0]);
}

TEST_F(Prompts, TenTicketsDrawTenTimes) {
  ConstantTemplate.GachaTickets = 2002;
  Marked gacha("GachaPanel", {"SingleTicket", "MultiTicket"});
  for (int tickets : {0, 9, 10}) {
    g_bagMgr.UpdateBag({{.type = 2002, .amount = tickets}});
    FreshPrompt("GachaPanel", {SingleTicket, MultiTicket});
    Look();
    EXPECT_EQ(gacha[0], tickets >= 1);
    EXPECT_EQ(gacha[1], tickets >= 10);
  }
}

TEST_F(Prompts, ALockBreaksAndTheGuideGoesOn) {
  JsonValue layout = {
      {"controls", {{{"button", "Club"}, {"controls", {{{"sprite", "Lock"}, {"active", false}}}}}}}};
  Layouts::Put("LockedPanel", layout);
  UIUtility::ShowPanel("LockedPanel");
  Ref lock = FindPath(UIUtility::GetPanelSceneObject("LockedPanel"), "Club/Lock");
  bool finished = false;
  PlayUnLockEffect("LockedPanel", "Club", [&] { finished = true; });
  EXPECT_TRUE(lock->active);
  for (int step = 0; step < 12; ++step) ScriptHelp::Step(0.1);
  EXPECT_FALSE(lock->active || finished);
  for (int step = 0; step < 6; ++step) ScriptHelp::Step(0.1);
  EXPECT_TRUE(finished);
  UIUtility::HidePanel("LockedPanel");
}

/// A window whose layout lacks a mark would never tell of it.
TEST(PromptMarks, AreInTheLayoutsOfTheirWindows) {
  const std::map<std::string_view, std::string_view> expected = {
      {"ArenaPanel", "ArenaReward"},
      {"ArenaRewardPanel", "ArenaHisReward"},
      {"AthleticsPanel", "Arena ResourceLoot Pk CrossServerPk"},
      {"BagPanel", "Smelt SmeltLock ItemUse WarriorMechLock SmeltTwo"},
      {"ChallengePanel", "WorldBoss Expedition Motor HeroStage TrialStage"},
      {"ClubPanel", "ClubWar"},
      {"ClubWarInfoPanel", "ClubNewReport"},
      {"EquipPanel",
       "NormalUniting UnitingLock OneKeyEquip OneKeyInsert OneKeyEnhance OneKeyEnhanceLock "
       "ReincationLock EquipHeroChange"},
      {"EquipTipsPanel", "GamLock EquipAdvancedLock"},
      {"ExpeditionPanel", "ExpeditionBuff"},
      {"GachaPanel", "SingleTicket MultiTicket SingleDiamond"},
      {"GuaJiPanel",
       "SpeedUpLock LordLock GuajiSpeed LordRed SpeedRward SpeedRwardRed StageGift SecretLock "
       "SecretArea"},
      {"HeroClassifyPanel", "ClassifyUS ClassifyJapan ClassifyOther"},
      {"HeroPanel", "DescomLock FixsoulLock HelpLock Classify OneKeyUp"},
      {"HeroRelivePanel", "ReliveLock WarriorMechLock"},
      {"HeroUpPanel", "QualityLock BreakLock DestinyLock HeroRuneLock WeaponLock WarriorMechLock"},
      {"HousePanel", "WingLock DressLock Wing DressPrompt HouseMainPrompt BagUse Mail"},
      {"MagicAcademyPanel", "MagicHelp"},
      {"MainCityPanel",
       "Gacha Athletics Daily Challenge Club SuperNetLock CompetitiveLock DailyActivityLock "
       "ChallengeLock ClubLock WorldBoss MagicSchool MagicSchoolLock MainCityMagicHelp ClubWarBub "
       "CSPkBubble"},
      {"MainPanel", "Options Equip Bag Warrior Task Battle EquipLock HouseLock TaskLock"},
      {"MotorcyclePanel", "MotorDailyReward"},
      {"PkPanel", "PkAwardDaily"},
      {"ReincarnationPanel", "HeroChange"},
      {"ResourceLootPanel", "GoldLoot DiamondLoot"},
      {"ServerPkPanel", "CSPkMain"},
      {"SmeltPanel", "Forge"},
      {"TaskPanel", "NormalTask AchieveTask"},
      {"TrainPanel", "Stimulate"},
      {"TrainPotentialPanel", "SinglePotentialToStimulate"},
      {"WingPanel", "WingUp WingCanUp"},
  };
  RegisterWindows();
  ASSERT_EQ(Layouts::LoadAll(), "");
  for (const std::string& name : Layouts::Names()) {
    std::set<std::string> marks, wanted;
    auto collect = [&](auto& self, Ref object) -> void {
      if (!object->dot.empty()) marks.insert(object->dot);
      for (Ref child : object->children) self(self, child);
    };
    collect(collect, Layouts::Find(name));
    if (auto row = expected.find(name); row != expected.end()) {
      std::istringstream kinds{std::string(row->second)};
      wanted.insert(std::istream_iterator<std::string>(kinds), {});
    }
    EXPECT_EQ(marks, wanted) << name;
  }
}
