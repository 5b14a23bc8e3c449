// What raises equipment, runes, mechs, wings and dresses: every ladder is whole, and what it names exists.
#include "data/geartables.h"
#include "data/template/avatartemplate.h"
#include "data/template/fashiontemplate.h"
#include "data/template/fitgenetemplate.h"
#include "data/template/fitnesstemplate.h"
#include "data/template/fitpotentialtemplate.h"
#include "data/template/maintransferskilltemplate.h"
#include "data/template/maintransfertemplate.h"
#include "data/template/questtemplate.h"
#include "data/template/runeenhancetemplate.h"
#include "data/template/runetemplate.h"
#include "data/template/teamequipadvanceresonancetemplate.h"
#include "data/template/teamequipadvancetemplate.h"
#include "data/template/teamequipawakeresonancetemplate.h"
#include "data/template/teamequipenhancetemplate.h"
#include "data/template/teamequipenresonancetemplate.h"
#include "data/template/teamgemreqtemplate.h"
#include "data/template/treasurerefinetemplate.h"
#include "data/template/treasurestrengtemplate.h"
#include "data/template/treasuretemplate.h"
#include "data/template/warriorcardtemplate.h"
#include "data/template/wingbufftemplate.h"
#include "data/template/winglvtemplate.h"
#include "data/template/wingtemplate.h"
#include "tabletest.h"

using Gear = TableTest;

TEST_F(Gear, LaddersAreWhole) {
  for (int slot = 1; slot <= 9; ++slot) {
    ExpectWholeLadder<&TeamEquipEnhanceTemplate::pos, &TeamEquipEnhanceTemplate::enhancelv,
                      &TeamEquipEnhanceTemplate::attr>(slot);
    ExpectWholeLadder<&TeamEquipAdvanceTemplate::pos, &TeamEquipAdvanceTemplate::lv,
                      &TeamEquipAdvanceTemplate::attr>(slot);
    EXPECT_TRUE(std::ranges::is_sorted(FindAll<&TeamEquipAdvanceTemplate::pos>(slot), std::less_equal{},
                                       &TeamEquipAdvanceTemplate::exp));
    for (int place = 1; place <= 5; ++place)
      EXPECT_TRUE(Find<TeamGemReqTemplate>(slot * 10 + place)) << slot << place;
  }
  for (auto& rune : Rows<RuneTemplate>()) {
    EXPECT_TRUE(ConstantTemplate.IsHeroRuneID(rune.runeId));
    ExpectWholeLadder<&RuneEnhanceTemplate::runeId, &RuneEnhanceTemplate::lv, &RuneEnhanceTemplate::attr>(
        rune.runeId);
  }
  for (auto& mech : Rows<TreasureTemplate>()) {
    if (!mech.cimelia) continue;  // stands for a hero without one
    ExpectWholeLadder<&TreasurestrengTemplate::cimelia, &TreasurestrengTemplate::baslv,
                      &TreasurestrengTemplate::attr>(mech.cimelia, 0);
    ExpectWholeLadder<&TreasurerefineTemplate::cimelia, &TreasurerefineTemplate::baslv,
                      &TreasurerefineTemplate::attr>(mech.cimelia, 0);
    auto* highest = FindAll<&TreasurerefineTemplate::cimelia>(mech.cimelia).back();
    EXPECT_LE(highest->level, FindAll<&TreasurestrengTemplate::cimelia>(mech.cimelia).back()->baslv)
        << "cannot be reached";
  }
  for (auto& wing : Rows<WingTemplate>())
    ExpectWholeLadder<&WingTemplate::Wingid, &WingTemplate::star, &WingTemplate::attr>(wing.Wingid);
  for (auto& level : Rows<WingLvTemplate>()) {
    EXPECT_EQ(&level, RowAt<WingLvTemplate>(level.Lever));
    EXPECT_EQ(RowAt<WingBuffTemplate>(level.Lever)->Lv, level.Lever);
  }
  for (int level = 0; level <= 100; ++level) EXPECT_TRUE(Find<FitnessTemplate>(level)) << level;
  for (int level = 0; level <= 60; ++level) EXPECT_TRUE(Find<FitgeneTemplate>(level)) << level;
  EXPECT_TRUE(std::ranges::is_sorted(Rows<FitpotentialTemplate>(), {}, &FitpotentialTemplate::potential));
}

TEST_F(Gear, AdvancedSlotsStrengthenWhomTheirWindowShows) {
  using namespace PropertyType;
  // Four kinds of heroes have a slot of their own each, and so have magic and physical attackers.
  const std::pair<int, int> own[] = {{3, SecretAttPercentUp}, {4, ElementAttPercentUp},
                                     {5, NormalAttPercentUp}, {6, EnergyAttPercentUp},
                                     {8, MagicAttPercentUp},  {9, PhysicAttPercentUp}};
  for (auto [slot, attribute] : own)
    for (auto* row : FindAll<&TeamEquipAdvanceTemplate::pos>(slot))
      EXPECT_EQ(std::ranges::count(row->attr, attribute, &std::pair<int, double>::first), 1) << row->entry;
}

TEST_F(Gear, NamesWhatExists) {
  for (auto& mech : Rows<TreasureTemplate>())
    for (auto* heroes : {&mech.fateher1, &mech.fatehero})
      for (int card : *heroes) Exists<WarriorCardTemplate>(card, mech.name);
  for (auto& part : Rows<FashionTemplate>()) {
    ASSERT_EQ(part.avatarId.size(), 2u) << part.name;
    for (Id avatar : part.avatarId) Exists<AvatarTemplate>(avatar, part.name);
    for (Id weapon : part.weaponId) Exists<AvatarTemplate>(weapon, part.name);
    EXPECT_EQ((FindBy<&FashionTemplate::id, &FashionTemplate::partsid>(part.id, part.partsid)), &part);
  }
  for (auto& rebirth : Rows<MainTransferTemplate>()) {
    for (int quest : rebirth.questids) Exists<QuestTemplate>(quest, "a rebirth");
    EXPECT_EQ(FindAll<&MainTransferSkillTemplate::transferlv>(rebirth.transferlv).size(), 2u);
  }
}

TEST_F(Gear, AwakeningIsFoundBySlotQualityAndLevel) {
  EXPECT_EQ(Template::GetTeamEquipAwakeTemplate(1, 4, 1)->id, 1401);
  JsonValue row = {{"id", 1400}};
  ASSERT_EQ(g_Table<TeamEquipAwakeTemplate>.Put(row), "");
  EXPECT_EQ(Template::GetTeamEquipAwakeTemplate(1, 4, 0), nullptr) << "not awakened";
  for (int slot = 1; slot <= 9; ++slot) {
    EXPECT_EQ(Template::GetTeamEquipAwakeTemplate(slot, 4, 6), nullptr);
    EXPECT_EQ(Template::GetTeamEquipAwakeTemplate(slot, 5, 15)->level, 15);
  }
}

TEST_F(Gear, AwakeningUnlocksAttachedAttributes) {
  EXPECT_EQ(Template::GetTeamEquipAppendAttrCondition(5, 0), std::pair(1, 2));
  EXPECT_EQ(Template::GetTeamEquipAppendAttrCondition(5, 8), std::pair(4, 11));
  EXPECT_EQ(Template::GetTeamEquipAppendAttrCondition(4, 5), std::pair(4, 0));
}

TEST_F(Gear, ResonanceReachesTheLastStepBelow) {
  struct {
    int level, steps, stepLevel;
  } cases[] = {{-1, 0, 0}, {9, 0, 0}, {10, 1, 10}, {19, 1, 10}, {30, 3, 30}, {250, 20, 200}};
  for (auto& c : cases) {
    auto [steps, row] = Template::GetKeyValueByLv<TeamEquipEnResonanceTemplate>(c.level);
    EXPECT_EQ(steps, c.steps) << c.level;
    EXPECT_EQ(row ? row->lv : 0, c.stepLevel) << c.level;
  }
  EXPECT_EQ(Template::GetKeyValueByLv<TeamEquipAwakeResonanceTemplate>(15).first, 15);
  EXPECT_EQ(Template::GetKeyValueByLv<TeamEquipAdvanceResonanceTemplate>(99).first, 40);
}
