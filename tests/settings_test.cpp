#include <gtest/gtest.h>

#include <algorithm>

#include "data/constanttemplate.h"
#include "data/template.h"
#include "data/template/functiontemplate.h"
#include "lib/file.h"

namespace {

class Settings : public testing::Test {
 protected:
  Settings() : s(ConstantTemplate) {
    EXPECT_EQ(ConstantTemplate.Load(), "");
    TableFile::LoadAll(assetFolder + "/tables");
  }
  CConstantTemplate& s;
};

}  // namespace

TEST_F(Settings, FitTogether) {
  for (const FunctionTemplate& feature : Rows<FunctionTemplate>())
    EXPECT_GT(s.ByName(feature.Constant), 0) << feature.Name << " needs an opening level";

  ASSERT_EQ(s.HeroOpenGridLevel.size(), 6u);
  EXPECT_EQ(
      std::vector(s.HeroOpenGridLevel.begin() + 2, s.HeroOpenGridLevel.end()),
      std::vector({s.HeroOpenGridLevel3, s.HeroOpenGridLevel4, s.HeroOpenGridLevel5, s.HeroOpenGridLevel6}));
  EXPECT_EQ(s.ReinforcementsLock.size(), 6u);
  EXPECT_EQ(s.GEM_BOX_OPEN_BY_TEAM_LEVEL.size(), 9u);
  for (auto* rising : {&s.HeroOpenGridLevel, &s.ReinforcementsLock, &s.GEM_BOX_OPEN_BY_TEAM_LEVEL,
                       &s.WheelVip, &s.CHARGE_RMB})
    EXPECT_TRUE(std::ranges::is_sorted(*rising));
  EXPECT_EQ(s.ReinforcementsLock.front(), s.HelperHeroLevel);
  EXPECT_TRUE(std::ranges::is_sorted(s.EquipPartalSystemIDs, {}, &GemSetEffect::level));
  ASSERT_FALSE(s.EquipPartalSystemIDs.empty());
  EXPECT_EQ(s.EquipPartalSystemIDs.front().level, 1) << "gems of the lowest level have an effect too";
  EXPECT_EQ(s.CHARGE_PRIZES.size(), s.CHARGE_RMB.size());
  EXPECT_EQ(s.ChoosePartnersIds.size(), 3u);
  EXPECT_EQ(s.createHeroScale, glm::vec3(1));

  // Bars divide by these differences.
  EXPECT_GT(s.MAGIC_LOW_LIMIT, s.MAGIC_BASE_MULTIPLE);
  EXPECT_GT(s.MAGIC_HIGH_LIMIT, s.MAGIC_BASE_MULTIPLE);
  EXPECT_LT(s.LOTTERY_FIRST_POINT, s.LOTTERY_SECOND_POINT);
  EXPECT_LT(s.LOTTERY_SECOND_POINT, 1);
}

TEST_F(Settings, TellItemsApart) {
  auto kindsOf = [&](Id id) {
    std::string kinds;
    if (s.IsTeamEquipID(id)) kinds += "equipment ";
    if (s.IsGemID(id)) kinds += "gem ";
    if (s.IsHeroRuneID(id)) kinds += "rune ";
    if (s.IsHeroTreasureID(id)) kinds += "treasure ";
    if (s.IsSoulID(id)) kinds += "soul ";
    if (s.IsClubGiftKillBox(id)) kinds += "box ";
    return kinds;
  };
  const std::pair<Id, std::string> cases[] = {{0, ""},
                                              {1, ""},
                                              {1051, "box "},
                                              {1055, "box "},
                                              {1056, ""},
                                              {18000, ""},
                                              {18001, "gem "},
                                              {20000, "gem "},
                                              {20001, "soul "},
                                              {20014, "soul "},
                                              {25000, ""},
                                              {25014, ""},
                                              {51021, "equipment "},
                                              {60502, "rune "},
                                              {61306, "rune "},
                                              {70201, "treasure "},
                                              {71501, "treasure "},
                                              {5'000'000'000, ""}};
  for (auto& [id, kinds] : cases) EXPECT_EQ(kindsOf(id), kinds) << id;

  EXPECT_FALSE(s.IsMaxGuajiStage(s.GuaJiStageMaxID));
  EXPECT_TRUE(s.IsMaxGuajiStage(s.GuaJiStageMaxID + 1));
  EXPECT_EQ(s.GetPlunderLvState(s.PlunderLvHigh - 1), 1);
  EXPECT_EQ(s.GetPlunderLvState(s.PlunderLvHigh), 2);
}

TEST_F(Settings, GemSetsShowTheEffectOfTheirLowestGem) {
  CConstantTemplate own;
  EXPECT_EQ(own.GetCurGemLevelPath(3), nullptr);
  own.EquipPartalSystemIDs = {{1, 11, "a"}, {5, 12, "b"}, {9, 13, "c"}};
  const std::pair<int, int> cases[] = {{1, 11}, {4, 11}, {5, 12}, {8, 12}, {9, 13}, {30, 13}};
  for (auto [level, effect] : cases) EXPECT_EQ(own.GetCurGemLevelPath(level)->id, effect) << level;
  EXPECT_EQ(own.GetCurGemLevelPath(0), nullptr);
}
