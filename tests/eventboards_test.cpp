// Wheels, eggs, the holiday's tree and the lottery's board.
#include "data/itemtables.h"
#include "data/template/christmasprogresstemplate.h"
#include "data/template/christmasranktemplate.h"
#include "data/template/christmasscoretemplate.h"
#include "data/template/christmastemplate.h"
#include "data/template/diamondwheeltemplate.h"
#include "data/template/extremeprizetemplate.h"
#include "data/template/extremetemplate.h"
#include "data/template/itemtemplate.h"
#include "data/template/newgoldeggtemplate.h"
#include "data/template/viptemplate.h"
#include "tabletest.h"

using EventBoards = TableTest;

TEST_F(EventBoards, AreWhole) {
  for (auto& turn : Rows<DiamondWheelTemplate>()) {
    EXPECT_EQ(turn.wheel.size(), 8u);
    for (auto& sector : turn.wheel) EXPECT_GT(sector.diamond, turn.diamond) << "nobody loses";
  }
  int turns = VipTemplate::GetEffect(VipTemplate::kTopLevel, VipRightsTypes::DiamondsWheel);
  EXPECT_TRUE((FindBy<&DiamondWheelTemplate::type, &DiamondWheelTemplate::time>(1, turns))) << turns;

  for (int board = 1; board <= 3; ++board) {
    int chance = 0;
    for (int pos = 1; pos <= ConstantTemplate.LOTTERY_ROUND_COUNT; ++pos) {
      auto* cell = FindBy<&extremetemplate::type, &extremetemplate::pos>(board, pos);
      ASSERT_TRUE(cell) << board << " " << pos;
      EXPECT_TRUE(Template::GetItemTemplate(cell->itemid)) << cell->itemid;
      chance += cell->rate;
    }
    EXPECT_EQ(chance, 10000);
  }
  EXPECT_TRUE(std::ranges::is_sorted(Rows<extremeprizetemplate>(), {}, &extremeprizetemplate::progress));

  for (auto& egg : Rows<NewGoldEggTemplate>()) {
    EXPECT_EQ(RowAt<NewGoldEggTemplate>(egg.type), &egg);
    for (const Item& prize : {egg.price1, egg.price5, egg.price10})
      EXPECT_TRUE(Template::GetItemTemplate(prize.id)) << prize.id;
  }
}

TEST_F(EventBoards, TheTreesRewardsRise) {
  EXPECT_TRUE(std::ranges::is_sorted(Rows<ChristmasScoreTemplate>(), {}, &ChristmasScoreTemplate::score));
  EXPECT_TRUE(
      std::ranges::is_sorted(Rows<ChristmasProgressTemplate>(), {}, &ChristmasProgressTemplate::value));
  EXPECT_EQ((FindBy<&ChristmasRankTemplate::type, &ChristmasRankTemplate::rank>(1, 20)->prize),
            (Items{{20514, 10, 0}, {10002, 500, 0}}));
  EXPECT_EQ(FindBy<&ChristmasTemplate::type>(1)->items.front().id, 2007);
}
