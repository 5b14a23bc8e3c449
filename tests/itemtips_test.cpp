// What cards and tips tell about things.
#include "data/constanttemplate.h"
#include "data/datadef.h"
#include "data/gamemessage.h"
#include "data/itemtables.h"
#include "data/template/runeenhancetemplate.h"
#include "data/texttables.h"
#include "gametest.h"
#include "logic/clubmgr.h"
#include "logic/hero.h"
#include "logic/item/item.h"
#include "logic/shopcache.h"
#include "network/msgbag.h"
#include "network/msggem.h"
#include "network/msgherorune.h"
#include "network/msgshop.h"
#include "network/msgteamequip.h"
#include "ui/itemcard.h"
#include "ui/tips/panelshopitemtips.h"
#include "ui/tips/paneltips.h"

namespace {

struct ItemTips : testing::Test {
  void SetUp() override { ScriptHelp::LastCtrl = NewObject("Pressed"); }
  void TearDown() override {
    g_PanelTips.HideTips();
    Destroy(std::exchange(ScriptHelp::LastCtrl, {}));
  }
  static void Receive(Message& to, std::string_view message) {
    JsonValue reply = ParseJson(message).value();
    to.Process(reply);
  }
  /// The only tip that shows.
  static Ref Shown(std::string_view name) { return FindChild(g_PanelTips.m_wnd, name); }
};

std::string Owned(Id item) { return CItem::GetOwnedText(*Template::GetItemTemplate(item)); }

}  // namespace

TEST_F(ItemTips, CountWhatThePlayerHas) {
  g_Hero.gold = 5;
  g_Hero.exped = 6;
  g_ClubMgr.club = {.boxexp = 90, .keyexp = 45};
  g_Hero.level = 2;
  g_Hero.exp = g_Hero.GetMaxExp() + 7;
  Receive(g_MsgBag, R"({"Action":1,"ItemInfo":[{"type":10009,"amount":37},{"type":1060,"amount":1}]})");
  Receive(g_MsgBag, R"({"Action":2,"ItemInfo":[{"type":"10009","amount":"40"},{"type":1060,"amount":0}]})");
  Receive(
      g_MsgGem,
      R"({"Action":6,"GemBag":[{"id":1,"type":18101,"gempos":0},{"id":2,"type":18101,"gempos":3}],"GemBaseBag":[{"type":18101,"amount":4}]})");
  EXPECT_EQ(std::tuple(Owned(1), Owned(11), Owned(4), Owned(10009), Owned(1060), Owned(18101)),
            std::tuple("5", "6", "7", "40", "0", "5"));
  EXPECT_EQ(Owned(26) + "," + Owned(27), "45,90") << "of the club's keys and boxes";
  Receive(
      g_MsgGem,
      R"({"Action":7,"detal":{"GemInfo":{"Delete":[[1]],"Update":[{"id":2,"gempos":0,"type":18102}]},"BaseGemInfo":{"Reduce":[{"type":18101,"amount":1}]}}})");
  EXPECT_EQ(Owned(18101) + "," + Owned(18102), "3,1");
  Receive(g_MsgBag, R"({"Action":2,"ItemInfo":[{"type":18101,"amount":9}]})");
  EXPECT_EQ(Owned(18101), "9") << "the item bag comes first";
  Receive(
      g_MsgTeamEquip,
      R"({"Action":9,"TeamEquipInfo":[{"id":1,"type":51025,"iswear":0},{"id":2,"type":51025,"iswear":1}]})");
  EXPECT_EQ(Owned(51025), "1") << "worn pieces are in use";
  g_Hero.stamina = 42;
  g_Hero.vipscore = 600;
  EXPECT_EQ(Owned(3) + "," + Owned(14), "42,600");

  ItemTemplate energy{.mainType = ItemMainTypes::Point, .subType = PointTypes::EnergyPoint};
  g_Hero.dna = 100'000;
  EXPECT_EQ(CItem::GetOwnedText(energy), "100000");
  g_Hero.dna = 100'001;
  EXPECT_EQ(CItem::GetOwnedText(energy), GameMessage("MainMoney", "10.0001"));
}

TEST_F(ItemTips, CardsShowItemsOfEveryKind) {
  struct {
    Id item;
    int count;
    std::string frame, number, call;
  } cases[] = {
      {20192, 1, "bg_quality_fragment_1", "1", "ShowTips(\"TipsItemMiniPanel\",20192)"},     // a soul
      {25033, 1, "Bg_Quality_Border_Blue_00", "", "ShowTips(\"TipsItemMiniPanel\",25033)"},  // a hero
      {51025, 2, "Bg_Quality_Item_Gold_00", "2", "ShowTips()"},                              // equipment
      {70201, 0, "Bg_Quality_Item_Green_00", "", "ShowTips(\"TipsItemMiniPanel\",70201)"},   // a mech
      {5001, 3, "Bg_Quality_Item_Blue_00", "3", "ShowTips(\"TipsItemChoosePanel\",5001)"},   // a box
  };
  Ref card = Instantiate(Layouts::Find("ItemCard"));
  for (auto& one : cases) {
    SCOPED_TRACE(one.item);
    ItemCard::SetData(card, one.item, one.count);
    EXPECT_EQ(card[2]->sprite, one.frame);
    EXPECT_EQ(card[7]->text, one.number);
    EXPECT_EQ(card->call, one.call);
    EXPECT_NE(card[1]->texture, "");
  }
  ItemCard::SetData(card, 1, 5, true);
  EXPECT_EQ(card[7]->text, "0/5");
  EXPECT_TRUE(ScriptHelp::logLines.empty());
  ItemCard::SetData(card, 999999, 5);
  EXPECT_EQ(card[1]->texture + card[5]->text + card[7]->text, "");
  card->call = "CPanelBag:OnPick()";
  ItemCard::SetData(card, 1);
  EXPECT_EQ(card->call, "CPanelBag:OnPick()") << "a window's own call stays";
  Destroy(card);
}

TEST_F(ItemTips, RunesTellFromWhichLevelAttributesCount) {
  Receive(
      g_MsgHeroRune,
      R"({"Action":1,"Info":[{"id":7,"runeid":60505,"enhanceLv":"10","baseAttr":[5,100],"attachAttr":[[6,18],[8,9]]},{"id":8,"runeid":1}]})");
  EXPECT_EQ(ScriptHelp::logLines.back().text, "符文类型不存在，id:1");
  g_PanelTips.ShowTips({TipsRunePanel{7}});
  Ref tip = Shown("TipsRunePanel1");
  double bonus = FindBy<&RuneEnhanceTemplate::runeId, &RuneEnhanceTemplate::lv>(60505, 10)->attr[0].second;
  EXPECT_EQ(tip[2]->text,
            GameMessage("HeroRune_TipsFightLabel", Property({{5, 100 + bonus}, {6, 18}}).GetPower()));
  EXPECT_EQ(tip[3]->text, "生命　　+100");
  EXPECT_EQ(tip[9]->text + "\n",
            GameMessage("HeroRune_TipsAppActCondText", 10) + GameMessage("HeroRune_TipsAppActCondText", 15));
  g_PanelTips.ShowTips({TipsRunePanel{8}}, true);
  EXPECT_FALSE(g_PanelTips) << "there is no such rune";
}

TEST_F(ItemTips, SkillsTellThisLevelAndTheNext) {
  const SkillTemplate* skill = Find<SkillTemplate>(1);
  const std::string unactive = GameMessage("ui_skill_unactive"), highest = GetErrorString(12027);
  auto at = [&](int level) { return Template::GetSpellDescription(skill->desc, level); };
  struct {
    TipsSkillPanel tip;
    std::string level, description, next;
  } cases[] = {
      {{skill, 3}, GameMessage("LevelDesc") + "3", at(3), at(4)},
      {{skill, 0}, GameMessage("LevelDesc") + "0", unactive, at(1)},
      {{skill, 9999}, GameMessage("LevelDesc") + "9999", at(9999), highest},
      {{.config = skill, .level = 0, .isPet = true}, "", at(0), ""},
      {{.config = skill, .level = 2, .isPassivity = true}, "", at(2), ""},
      {{.config = skill, .level = 0, .isPassivity = true, .quality = 4},
       "",
       at(0),
       GameMessage("PassiveSkillFetterLevel", "SR")},
  };
  for (auto& one : cases) {
    g_PanelTips.ShowNormalTips(one.tip);
    Ref tip = Shown("TipsSkillPanel1");
    EXPECT_EQ(std::tuple(tip[4]->text, tip[5]->text, tip[6]->text),
              std::tuple(one.level, one.description, one.next));
  }
}

TEST_F(ItemTips, ButtonsOfEquipmentGlowWhereTheyHelp) {
  g_Hero.level = 30;
  TipsEquipPanel worn{{.type = 51021, .iswear = 1, .baseattr = {5, 10}},
                      {{GameMessage("TipsBtnName_Forge"), "Forge()"}}};
  TipsEquipPanel found{{.type = 51025, .baseattr = {5, 20}}, {{GameMessage("TipsBtnName_Wear"), "Wear()"}}};
  g_PanelTips.ShowTips({worn, found});
  Ref first = Shown("TipsEquipPanel1"), second = Shown("TipsEquipPanel2");
  EXPECT_TRUE(first[17]->active);
  EXPECT_FALSE(first[7]->active);
  EXPECT_EQ(first[20]->call, "Forge()");
  EXPECT_TRUE(second[7]->active);
  EXPECT_TRUE(second[18]->active);
  found.piece.baseattr.second = 5;
  g_PanelTips.ShowTips({worn, found}, true);
  EXPECT_FALSE(Shown("TipsEquipPanel2")[18]->active);
}

TEST_F(ItemTips, TipsWaitBelowOthersAndTextGoesOn) {
  g_PanelTips.ShowTips({TipsInfoPanel{1}});
  g_PanelTips.ShowSimpleTips("一");
  g_PanelTips.ShowSimpleTips("二");
  Ref text = Shown("TipsCommonPanel1");
  EXPECT_EQ(std::ranges::count_if(text->children, [](Ref line) { return line->active; }), 2);
  EXPECT_FALSE(Shown("TipsInfoPanel1")->active);
  g_PanelTips.OnClickClose();
  EXPECT_TRUE(Shown("TipsInfoPanel1")->active);
  g_PanelTips.OnClickClose();
  EXPECT_FALSE(g_PanelTips);
  ScriptHelp::LastCtrl = {};
  g_PanelTips.ShowTips({TipsInfoPanel{1}});
  EXPECT_FALSE(g_PanelTips) << "nothing was pressed";
}

TEST_F(ItemTips, WhatIsPressedInATipMayTakeItsPlace) {
  g_PanelTips.ShowTips({TipsItemChoosePanel{5001}});
  Ref pressed = std::exchange(ScriptHelp::LastCtrl, Shown("TipsItemChoosePanel1")[2]->children[0]);
  g_PanelTips.ShowNormalTips(TipsItemMiniPanel{18101});
  EXPECT_TRUE(Shown("TipsItemMiniPanel1"));
  EXPECT_FALSE(Shown("TipsItemChoosePanel1"));
  ScriptHelp::LastCtrl = pressed;
}

TEST_F(ItemTips, GoodsWithoutPriceOrIdAreNotForSale) {
  g_ShopCache.SetShopPageData(
      1, 1,
      {.ItemInfo = {{.itemType = 1060, .num = 1, .payType = 1, .prize = 50},
                    {.id = 7, .itemType = 1060, .num = 1, .payType = 1},
                    {.id = 8, .itemType = 1060, .num = 1, .payType = 1, .prize = 50}}});
  for (Id goods : {0, 7}) {
    g_ShopItemTips.OpenByNormalShop(1, goods);
    EXPECT_FALSE(g_ShopItemTips);
  }
  g_Hero.gold = 49;
  g_ShopItemTips.OpenByNormalShop(1, 8);
  g_ShopItemTips.OnClickBuy();
  EXPECT_TRUE(g_ShopItemTips);
  g_Hero.gold = 50;
  g_ShopItemTips.OnClickBuy();
  EXPECT_FALSE(g_ShopItemTips);
  Receive(g_MsgShop, R"({"Action":9,"shop":1,"id":8})");
  EXPECT_EQ(g_ShopCache.GetShopItem(1, 8)->isBuy, 1);
}
