// Gems: where they may go, and what the one-key button makes of them.
#include "gametest.h"
#include "logic/hero.h"
#include "logic/teamequipbag.h"
#include "logic/teamgembag.h"
#include "network/message.h"

namespace {

struct Gems : testing::Test {
  void SetUp() override {
    g_Hero.level = 60;
    Server(R"({"MsgType":134,"Action":9,"TeamEquipInfo":[{"id":1,"type":51021,"iswear":1}]})");
  }
  static void Enhance(int level) {
    Server(R"({"MsgType":134,"Action":11,"teamequip":{"equip1":{"enhance":)" + std::to_string(level) + "}}}");
  }
};

}  // namespace

TEST_F(Gems, OneKeyFillsAndImproves) {
  struct {
    const char* what;
    int enhancement;
    std::vector<GemRecord> gems;
    std::vector<CItem> stock;
    std::vector<GemMove> plan;
  } cases[] = {
      {"nothing to set", 45, {}, {}, {}},
      {"a free place takes the highest level, the first kind of equals",
       0,
       {{7, 18206}, {8, 18306}},
       {{18104, 9}},
       {{1, 1, 7, 0}}},
      {"of the same entry the stock goes first", 0, {{7, 18105}}, {{18105, 1}}, {{1, 1, 18105, 1}}},
      {"two gems of a kind never share a slot",
       100,
       {{7, 18105}, {8, 18104}, {9, 18201}},
       {},
       {{1, 1, 7, 0}, {1, 2, 9, 0}}},
      {"a better gem takes the place", 0, {{7, 18103, 0, 1, 1}}, {{18105, 1}}, {{1, 1, 18105, 1}}},
      {"but not while both have the same", 0, {{7, 18103, 0, 1, 1}, {8, 18105}}, {{18105, 1}}, {}},
      {"nor a worse one", 0, {{7, 18103, 0, 1, 1}, {8, 18102}}, {}, {}},
  };
  for (auto& c : cases) {
    Enhance(c.enhancement);
    g_TeamGemBag.InitBag(c.gems);
    g_TeamGemBag.InitBaseBag(c.stock);
    EXPECT_EQ(g_TeamGemBag.GetOneKeyInsertArr(), c.plan) << c.what;
  }
}

TEST_F(Gems, ASlotKnowsWhatIsInIt) {
  const auto power = [] { return g_TeamEquipBag.GetHeroProperty().GetPower(); };
  const double without = power();
  g_TeamGemBag.InitBag(
      {{1, 18103, 0, 1, 1}, {2, 18204, 0, 1, 2}, {3, 18305, 0, 1, 3}, {4, 18103, 10}, {5, 18103, 40}});
  EXPECT_GT(power(), without);
  EXPECT_EQ(g_TeamGemBag.GetMinLevelPos(1), 0) << "a place is empty";
  EXPECT_EQ(g_TeamGemBag.GetCanInsertGems(1), Items()) << "its kind is there already";
  EXPECT_EQ(g_TeamGemBag.GetGemByType(18103), 5) << "the most blessed one";
  EXPECT_EQ(g_TeamGemBag.GetGemsByTypeCount(4, 18103, 9), std::vector<Id>{5});

  // The fourth is in, and another one goes where the first was.
  Server(
      R"({"MsgType":146,"Action":7,"detal":{"GemInfo":{"Insert":[{"id":6,"type":18402,"equippos":1,"gempos":4}],"Update":[{"id":5,"equippos":1,"gempos":1}]}}})");
  EXPECT_EQ(g_TeamGemBag.GetMinLevelPos(1), 2);
  EXPECT_EQ(g_TeamGemBag.GetGemPosInfo(1)[1].id, 5);
  EXPECT_EQ(g_TeamGemBag.GetGemCountByType(18103), 2);

  // A stock never falls below nothing.
  Server(
      R"({"MsgType":146,"Action":7,"detal":{"BaseGemInfo":{"Add":[{"type":18101,"amount":2}],"Reduce":[{"type":18101,"amount":5}]}}})");
  Server(R"({"MsgType":146,"Action":7,"detal":{"BaseGemInfo":{"Add":[{"type":18101,"amount":2}]}}})");
  EXPECT_EQ(g_TeamGemBag.GetGemCountByType(18101), 2);
}

TEST_F(Gems, PlacesOpenWithTheSlotsEnhancement) {
  for (auto [enhancement, open] : {std::pair(0, 1), {44, 1}, {45, 2}, {70, 3}, {99, 3}, {100, 4}}) {
    Enhance(enhancement);
    int count = 0;
    for (int place = 1; place <= 4; ++place) count += CTeamGemBag::IsGridOpen(1, place);
    EXPECT_EQ(count, open) << enhancement;
  }
}

TEST_F(Gems, RisingTakesGoldAndAnotherGem) {
  const GemRecord gem{1, 18103, 0, 1, 1};
  g_TeamGemBag.InitBag({gem});
  g_Hero.gold = 30000;
  EXPECT_FALSE(g_TeamGemBag.CheckPosGemsCanUp(1));
  g_TeamGemBag.InitBaseBag({{18103, 1}});
  EXPECT_TRUE(g_TeamGemBag.CheckPosGemsCanUp(1));
  g_Hero.gold = 29999;
  EXPECT_FALSE(g_TeamGemBag.CheckPosGemsCanUp(1));
  EXPECT_FALSE(CTeamGemBag::CheckGemCanUp({2, 18115})) << "the highest level";
}
