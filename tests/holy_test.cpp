// Holy equipment: how good its attributes are, and when a piece is worth a look.
#include "gametest.h"
#include "host/scripthelp.h"
#include "logic/hero.h"
#include "logic/holybag.h"
#include "network/msgholybag.h"

namespace {

struct HolyEquipment : testing::Test {
  void SetUp() override {
    g_Hero.level = 100;
    for (auto [entry, pos, quality, value] : {std::array{901, 1, 2, 10}, {902, 1, 2, 20}, {903, 5, 3, 1}}) {
      JsonValue row{{"entry", entry},     {"lv", 10},    {"pos", pos},
                    {"quality", quality}, {"idSuit", 7}, {"property", {{5, value}}}};
      ASSERT_EQ(g_Table<EquipTemplate>.Put(row), "");
    }
  }
};

}  // namespace

TEST_F(HolyEquipment, AttributesAreGradedByTheLevelOfThePiece) {
  const CHolyEquip piece{1, 901, 0, {{1, 42}, {1, 43}, {1, 261}, {1, 9999}, {9, 1}}};
  const int grades[] = {0, 1, 2, 5, 5, 0, 0};
  for (int i = 0; i < std::ssize(grades); ++i) EXPECT_EQ(piece.GetAppendAttrQuality(i), grades[i]) << i;
  EXPECT_EQ((CHolyEquip{1, 903, 0, {}}).GetAppendAttrDescEx(), "随机属性\n随机属性\n随机属性");
}

TEST_F(HolyEquipment, ABetterPieceIsWorthALook) {
  g_HolyBag.InitBag({{1, 901, 1}, {2, 901, 0}, {3, 12345, 0}});
  EXPECT_EQ(g_HolyBag.GetBagItems().size(), 1u) << "nobody knows the last one";
  EXPECT_FALSE(g_HolyBag.IsAnyCanEquip()) << "it has the same already";
  g_HolyBag.UpdateBag({{4, 902, 0}});
  EXPECT_TRUE(g_HolyBag.IsAnyCanEquip());
  g_HolyBag.UpdateBag({{4, 902, 1}, {1, 901, 0}});
  EXPECT_FALSE(g_HolyBag.IsAnyCanEquip()) << "it is worn now";
  EXPECT_EQ(g_HolyBag.GetAllEquipSuitItemNum(7), 1);
  EXPECT_FALSE(g_HolyBag.IsPrompt());
  g_HolyBag.UpdateBag({{5, 903, 0}});
  EXPECT_TRUE(g_HolyBag.IsPrompt());
  EXPECT_FALSE(g_HolyBag.IsAnyCanEquip()) << "its slot opens later";
  g_Hero.level = 115;
  EXPECT_TRUE(g_HolyBag.IsAnyCanEquip());
}

TEST_F(HolyEquipment, AnAttributeIsMadeAnewForAnItem) {
  static CMsgHolyBag ask;
  std::string sent;
  ScriptHelp::onRequest = [&](std::string_view request) { sent = request; };
  ask.BaptizeItem(7, 2, 9);
  ScriptHelp::onRequest = {};
  EXPECT_TRUE(sent.starts_with(R"({"MsgType":108,"Action":2,"idEquip":7,"idItem":9,"pos":2)")) << sent;
}
