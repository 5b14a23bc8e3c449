// What makes a player strong, what he may do and what it costs, with the tables that ship.
#include <gtest/gtest.h>

#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "data/template/viptemplate.h"
#include "host/scripthelp.h"
#include "lib/file.h"
#include "logic/property.h"

using namespace PropertyType;

class Player : public testing::Test {
 protected:
  static void SetUpTestSuite() {
    LoadGameMessages();
    ConstantTemplate.Load();
    TableFile::LoadAll(assetFolder + "/tables");
  }
  void SetUp() override { ScriptHelp::logLines.clear(); }
  static std::string LastError() { return ScriptHelp::logLines.empty() ? "" : ScriptHelp::logLines.back().text; }
};

TEST_F(Player, AttributesSpreadAndAddUp) {
  ConstantTemplate.BasePropertyTrans = {{Strength, {{HP, 2}, {16, 5}}}};
  Property a({{Strength, 10}, {HP, 100}, {0, 3}, {HP, 1}});
  EXPECT_EQ(std::tuple(a.GetValue(Strength), a.GetValue(HP), a.GetValue(16), a.GetValue(-1)), std::tuple(10, 121, 0, 0));
  EXPECT_EQ(Property::NewEx({{Strength, 10}}).GetValue(HP), 0);
  EXPECT_EQ(LastError(), "");
  EXPECT_EQ(Property({{99, 7}}), Property());
  EXPECT_EQ(LastError(), "unknown attr type[99]");
  EXPECT_EQ((a + a - a) * 3 / 3, a);
}

TEST_F(Player, AttributesGiveFightPower) {
  EXPECT_EQ(Property({{HP, 1000}, {PhysicAttack, 200}}).GetPower(), 915);
  EXPECT_EQ(Property({{Crit, -50}, {Speed, 10}, {ExpPercentUp, 50}}).GetPower(), 150) << "a weakness takes nothing away";

  Property hero({{HP, 2000}, {HpPercentUp, 150}, {GoldPercentUp, 500}});
  hero.TranslatePercnetToBattle(Property(hero));
  EXPECT_EQ(hero.GetValue(HP), 2300);
  hero.TranslateAssistToBattle(Property({{HpAssist, 10}, {DodgeAssist, -5}, {MagicDamDownAssist, 7}}));
  EXPECT_EQ(hero, Property({{HP, 2310}, {HpPercentUp, 150}, {GoldPercentUp, 500}, {MagicAttPercentDown, 7}}));
}

TEST_F(Player, AttributesAsText) {
  EXPECT_EQ(Property::GetPlusDes(HP, 99.9), "生命+99");
  EXPECT_EQ(Property::GetValueTextMethod(CritPercentUp, 5), "0.5%");
  Property gain = Property::NewEx({{Physique, 5}, {HpAssist, 12}, {PhysicDamUpAssist, 20}});
  EXPECT_EQ(gain.GetTitlePerString(), gain.GetColonDes(Physique) + "\n" + gain.GetColonDes(HpAssist) + "\n" +
                                          Property::GetPropertyName(PhysicDamUpAssist) + ":2.0%\n");
  ASSERT_EQ(gain.ToPropertyReward().size(), 1u);
  EXPECT_EQ(gain.ToPropertyReward()[0].value, "12");
}

TEST_F(Player, VipRights) {
  using namespace VipRightsTypes;
  EXPECT_EQ(VipTemplate::GetEffect(3, BuyArena), 16);
  EXPECT_EQ(VipTemplate::GetEffect(20, BuyArena), 40);
  EXPECT_EQ(VipTemplate::FuncEffect(16, BuyArena), 0);
  EXPECT_EQ(VipTemplate::GetEffect(-1, BuyArena), 0);
  EXPECT_EQ(VipTemplate::GetEffect(5, ShopSlot), 0) << "a right without values";
  EXPECT_FALSE(VipTemplate::CanFunc(5, FixSoulFresh));
  EXPECT_TRUE(VipTemplate::CanFunc(6, FixSoulFresh));
  EXPECT_EQ(VipTemplate::GapNeedVipExp(12), 20000);
  EXPECT_EQ(VipTemplate::GetNextRewardRateVipLevel(1), 7);
  EXPECT_EQ(VipTemplate::GetNextRewardRateVipLevel(2), -1);

  ConstantTemplate.IsNullWarriorsSSR = true;
  EXPECT_EQ(VipTemplate::GetEffect(20, BuyArena), 36);
  EXPECT_EQ(VipTemplate::FuncEffect(16, BuyArena), 36);
  ConstantTemplate.IsNullWarriorsSSR = false;
}

TEST_F(Player, VipProgress) {
  auto progress = [](int level, int score) {
    auto label = VipTemplate::VipSliderLabel(level, score);
    return label ? std::pair(label->text, label->fraction) : std::pair(std::string(), -1.0);
  };
  EXPECT_EQ(progress(10, 2000), std::pair(GameMessage("VIPSLIDER_LABEL", 2000, 5000), 0.4));
  EXPECT_EQ(progress(11, 4000), std::pair(GameMessage("VIPSLIDER_LABEL", 0, 20000), 0.0));
  EXPECT_EQ(progress(15, 0), std::pair(GameMessage("VIPSLIDER_LABEL", 350000, 350000), 1.0));
  EXPECT_EQ(progress(5, 0).second, -1) << "the next level asks for no score";
}
